using Myra.Graphics2D;

namespace Engine.Widgets;

/// <summary>What is on or off, or one of several; the face shows it.</summary>
public sealed class Toggle(Func<Toggle, IBrush?> face) : Pressable
{
    private bool _isOn;

    /// <summary>The player, or code, switched it.</summary>
    public event Action<bool>? Changed;

    /// <summary>One of several cannot be switched off by itself.</summary>
    public bool StaysOn { get; init; }

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            this.Repaint();
            Changed?.Invoke(value);
        }
    }

    protected override int Sink => 0;

    protected override void OnClick()
    {
        if (!_isOn || !StaysOn) IsOn = !_isOn;
    }

    public override IBrush? GetCurrentBackground() => face(this);
}

/// <summary>Toggles of which just one is on.</summary>
public sealed class Choice
{
    private readonly List<Toggle> _toggles = [];
    private bool _switching;
    private int _selected = -1;

    /// <summary>Another one was chosen, by the player or by code.</summary>
    public event Action<int>? Changed;

    public IReadOnlyList<Toggle> Toggles => _toggles;

    /// <summary>-1 when none is chosen yet.</summary>
    public int Selected
    {
        get => _selected;
        set
        {
            if (_selected == value || _switching) return;
            _switching = true;
            for (var i = 0; i < _toggles.Count; i++) _toggles[i].IsOn = i == value;
            _switching = false;
            _selected = value;
            Changed?.Invoke(value);
        }
    }

    public Toggle Add(Toggle toggle)
    {
        var index = _toggles.Count;
        _toggles.Add(toggle);
        toggle.Changed += on =>
        {
            if (on) Selected = index;
        };
        return toggle;
    }
}
