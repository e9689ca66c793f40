namespace UI.Clans;

/// <summary>One line as it is seen.</summary>
public sealed class ClanLogItem(ClanLog entry, bool isDark)
{
    public ClanLog Entry => entry;
    /// <summary>Every other line.</summary>
    public bool IsDark => isDark;
}

/// <summary>The lines of a log, the newest on top, or only those of one kind.</summary>
public sealed class ClanLogView
{
    private readonly List<ClanLog> _lines = [];

    /// <summary>Other lines are seen.</summary>
    public event Action? Changed;
    /// <summary>The player looks at something else.</summary>
    internal event Action? Left;

    public IReadOnlyList<ClanLogItem> Shown { get; private set; } = [];
    /// <summary>None shows all.</summary>
    public LogType CurrentFilter { get; private set; }

    /// <summary>Whether there are lines is not known yet.</summary>
    public bool IsWaiting { get; private set; }
    /// <summary>Why earlier lines could not be had, for the player.</summary>
    public string Error { get; private set; } = "";

    public void Await(bool isWaiting, string error = "")
    {
        (IsWaiting, Error) = (isWaiting, error);
        Changed?.Invoke();
    }

    /// <summary>Adds what is new in the log. Several lines may have one date, and clocks may be wrong: only how many there were tells.</summary>
    public void Render(LogData source)
    {
        var shown = new List<ClanLogItem>();
        var isDark = Shown is [{ IsDark: false }, ..];
        foreach (var line in source.GetLog().Skip(_lines.Count).ToArray())
        {
            _lines.Add(line);
            if (!IsSeen(line)) continue;
            shown.Add(new(line, isDark));
            isDark = !isDark;
        }
        if (shown is []) return;
        shown.Reverse();
        Shown = [.. shown, .. Shown];
        Changed?.Invoke();
    }

    public void Filter(LogType type)
    {
        if (type == CurrentFilter) return;
        CurrentFilter = type;
        Shown = [.. _lines.AsEnumerable().Reverse().Where(IsSeen).Select((line, place) => new ClanLogItem(line, place % 2 == 1))];
        Changed?.Invoke();
    }

    /// <summary>Whoever comes back sees everything again.</summary>
    public void Leave()
    {
        Filter(LogType.None);
        Left?.Invoke();
    }

    /// <summary>Is seen only with what comes next: whoever reads on while the same lines come anew keeps his place.</summary>
    public void Clear()
    {
        _lines.Clear();
        Shown = [];
    }

    private bool IsSeen(ClanLog line) => CurrentFilter == LogType.None || CurrentFilter == line.type;
}
