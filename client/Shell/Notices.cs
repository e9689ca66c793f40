using System.Numerics;

/// <summary>Short notices that come, stay a moment and go, one after the other.</summary>
public interface INotifier
{
    void Notify(string message);
}

/// <summary>The one popup that warns or asks.</summary>
public interface IWarningMessage
{
    void Show(string warning, Action? handler = null);
    void Show(string warning, string acceptText, Action? handler = null);
    void Show(string warning, string acceptText, string cancelText, Action? handler = null);
}

/// <summary>The one tooltip panel.</summary>
public interface ITooltip
{
    /// <summary>The position is that of the sender's middle, in units of the interface.</summary>
    void ShowInfo(Vector2 senderPos, string info);
    void Hide();
}
