using System.Net.NetworkInformation;

namespace QMNet;

public interface INetwork
{
    /// <summary>There is a network by which the game's server might be reached; whether it answers is another matter.</summary>
    bool IsReachable { get; }
}

public sealed class DeviceNetwork : INetwork
{
    /// <summary>A server on this machine needs no network.</summary>
    public bool IsReachable => NetworkInterface.GetIsNetworkAvailable() || LoginAPI.IsOnThisMachine;
}
