using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using Practice.Doors;
using Practice.Saves;

namespace Practice.Lines;

/// <summary>
/// One socket of one hero. Sending never waits; a writer of its own empties the queue in order. The line exists before
/// the client learns that it is connected, so that nothing sent from then on is missed.
/// </summary>
internal sealed class Line(Func<Task<WebSocket>> accept, Account account, Hero hero)
{
    private readonly Channel<string> _queue = Channel.CreateUnbounded<string>();
    private WebSocket? _socket;
    private bool _isDeaf;

    public Account Account => account;

    public Hero Hero => hero;

    /// <summary>What it was opened for, where a hero can have several such things one after another.</summary>
    public string About { get; set; } = "";

    public void Send(string text)
    {
        if (!_isDeaf) _queue.Writer.TryWrite(text);
    }

    public void Send(string type, object? fields) => Send(Json.Text(type, fields));

    /// <summary>Sends what is queued, then closes.</summary>
    public void Close() => _queue.Writer.TryComplete();

    /// <summary>Whatever is sent from now on is lost, as in the time before anybody notices that a network has gone.</summary>
    public void Deafen() => _isDeaf = true;

    /// <summary>Breaks off as a lost network would.</summary>
    public void Drop()
    {
        _queue.Writer.TryComplete();
        _socket?.Abort();
    }

    public async Task Run(Action<string> receive, CancellationToken end)
    {
        using var socket = _socket = await accept();
        var writing = Write(socket, end);
        try
        {
            await foreach (var text in Read(socket, end))
                receive(text);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            // The other side has gone, as clients do.
        }
        Close();
        await writing;
    }

    private async IAsyncEnumerable<string> Read(WebSocket socket, [System.Runtime.CompilerServices.EnumeratorCancellation] CancellationToken end)
    {
        var buffer = new byte[4096];
        var message = new MemoryStream();
        while (socket.State is WebSocketState.Open or WebSocketState.CloseSent)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(), end);
            if (part.MessageType == WebSocketMessageType.Close) yield break;
            message.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage) continue;
            yield return Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length);
            message.SetLength(0);
        }
    }

    private async Task Write(WebSocket socket, CancellationToken end)
    {
        try
        {
            await foreach (var text in _queue.Reader.ReadAllAsync(end))
                await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, end);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            socket.Abort();
        }
    }
}
