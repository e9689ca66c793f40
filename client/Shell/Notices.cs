using System.Numerics;

/// <summary>Short notices that come, stay a moment and go, one after the other.</summary>
public interface INotifier
{
    /// <param name="holds">For what may become wrong while it waits or is shown: then it goes at once.</param>
    void Notify(string message, Func<bool>? holds = null);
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
