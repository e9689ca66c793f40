using System.Buffers;
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using Engine;

namespace QMNet.WebSockets;

/// <summary>
/// One connection from its opening to its end, lived on network threads. They only fill the queue of received texts;
/// the game's thread looks at <see cref="IsOpen"/>, which turns false after the last text is in the queue.
/// </summary>
internal sealed class SocketLink
{
    private const int LongestText = 16 << 20;
    private static readonly TimeSpan OpeningTime = TimeSpan.FromSeconds(15), ClosingTime = TimeSpan.FromSeconds(2);
    /// <summary>Without these a peer that vanished (a pulled cable) would never be missed.</summary>
    private static readonly TimeSpan KeepAliveInterval = TimeSpan.FromSeconds(5), KeepAliveTimeout = TimeSpan.FromSeconds(10);

    private readonly Channel<string> _outgoing = Channel.CreateUnbounded<string>(new() { SingleReader = true });
    private readonly TaskCompletionSource _opening = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly CancellationTokenSource _end = new();
    private volatile bool _isOpen;

    private readonly Action _stirred;

    /// <param name="stirred">Called on network threads when there is a text, and at the end.</param>
    public SocketLink(string url, ConcurrentQueue<string> received, Action stirred)
    {
        _stirred = stirred;
        Task.Run(() => Live(url, received));
    }

    /// <summary>Done when the connection is open or has failed.</summary>
    public Task Opening => _opening.Task;
    public bool IsOpen => _isOpen;

    /// <summary>Lost when the connection is not open.</summary>
    public void Send(string text)
    {
        if (_isOpen) _outgoing.Writer.TryWrite(text);
    }

    /// <summary>What was sent before still goes out. A connection that is only opening is given up.</summary>
    public void Close()
    {
        if (_isOpen) _end.CancelAfter(ClosingTime);
        else _end.Cancel();
        _isOpen = false;
        _outgoing.Writer.TryComplete();
    }

    private async Task Live(string url, ConcurrentQueue<string> received)
    {
        using var socket = new ClientWebSocket { Options = { KeepAliveInterval = KeepAliveInterval, KeepAliveTimeout = KeepAliveTimeout } };
        try
        {
            using (var patience = CancellationTokenSource.CreateLinkedTokenSource(_end.Token))
            {
                patience.CancelAfter(OpeningTime);
                await socket.ConnectAsync(new Uri(url), patience.Token);
            }
            _isOpen = true;
            _opening.SetResult();
            var sending = SendAll(socket);
            try { await ReceiveAll(socket, received); }
            finally
            {
                _isOpen = false;
                _outgoing.Writer.TryComplete();
                _end.CancelAfter(ClosingTime);
                await sending;
            }
        }
        catch (Exception error)
        {
            // Its message can hold the address, and that the player's token.
            if (!_end.IsCancellationRequested) Log.Warning($"A connection broke: {error.GetType().Name}");
        }
        finally
        {
            _opening.TrySetResult();
            _stirred();
        }
    }

    private async Task ReceiveAll(ClientWebSocket socket, ConcurrentQueue<string> received)
    {
        var text = new ArrayBufferWriter<byte>(4096);
        while (true)
        {
            var part = await socket.ReceiveAsync(text.GetMemory(), _end.Token);
            if (part.MessageType == WebSocketMessageType.Close) return;
            text.Advance(part.Count);
            if (text.WrittenCount > LongestText) throw new InvalidDataException();
            if (!part.EndOfMessage) continue;
            if (part.MessageType == WebSocketMessageType.Text)
            {
                received.Enqueue(Encoding.UTF8.GetString(text.WrittenSpan));
                _stirred();
            }
            text.ResetWrittenCount();
        }
    }

    private async Task SendAll(ClientWebSocket socket)
    {
        try
        {
            await foreach (var text in _outgoing.Reader.ReadAllAsync(_end.Token))
                await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, _end.Token);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _end.Token);
        }
        catch (Exception) { socket.Abort(); } // ends the receiving too, which tells of it
    }
}
