using Engine.Scenes;
using QMNet;

namespace StrategicalMap;

/// <summary>The same hero was taken over elsewhere. To come back by itself would throw the other one out in turn.</summary>
public sealed class SecondConnectionListener : Component
{
    public const string Reason = "second-connection";

    private void Initialize(IReflectionNetManager reflection, IErrorHandler errorHandler) =>
        reflection.AddPersistentHandler("Reflection.Disconnected", message =>
        {
            if (message.Text("reason") == Reason) errorHandler.HandleError(Say("reflection.second-connection"));
        });
}
