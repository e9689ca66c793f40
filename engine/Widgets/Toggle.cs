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

    public bool IsOn { get => _isOn; set => Switch(value, isTold: true); }

    /// <summary>To show what is so already: nobody is told.</summary>
    public void SetValue(bool isOn) => Switch(isOn, isTold: false);

    /// <summary>For what belongs to the toggle, and has to follow also when nobody is told; whether somebody is.</summary>
    internal event Action<bool>? Switched;

    internal void Switch(bool isOn, bool isTold)
    {
        if (_isOn == isOn) return;
        _isOn = isOn;
        this.Repaint();
        if (isTold) Changed?.Invoke(isOn);
        Switched?.Invoke(isTold);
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
    public int Selected { get => _selected; set => Select(value, isTold: true); }

    /// <summary>To show what is chosen already: nobody is told.</summary>
    public void SetValue(int selected) => Select(selected, isTold: false);

    public Toggle Add(Toggle toggle)
    {
        var index = _toggles.Count;
        _toggles.Add(toggle);
        toggle.Switched += isTold =>
        {
            if (toggle.IsOn) Select(index, isTold);
        };
        return toggle;
    }

    private void Select(int index, bool isTold)
    {
        if (_selected == index || _switching) return;
        _switching = true;
        for (var i = 0; i < _toggles.Count; i++) _toggles[i].Switch(i == index, isTold);
        _switching = false;
        _selected = index;
        if (isTold) Changed?.Invoke(index);
    }
}
