using System.Globalization;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Chooses a whole number between two bounds: by buttons that go on while they are held, or written down.</summary>
public abstract class CountChooser : Pile
{
    public const long Unlimited = long.MaxValue;
    private const int MostLetters = 26;

    private readonly GameButton _minusButton, _plusButton;
    private readonly TextInput _valueField;
    private bool _isCorrected;

    protected CountChooser(string name, int width)
    {
        Widgets.Add(Row(6,
            Step("−").Repeats(() => ChangeValueBy(-1)).Named($"{name}.minus").As(out _minusButton),
            new TextInput { MostLetters = MostLetters, Accepts = IsOfNumber, SelectsAll = true }.Wide(width).Named(name).As(out _valueField),
            Step("+").Repeats(() => ChangeValueBy(+1)).Named($"{name}.plus").As(out _plusButton)));
        _valueField.Changed += text =>
        {
            Value = Clamp(Read(text));
            _isCorrected = Value != Read(text);
            Refresh();
        };
        // Bounds are kept at once, but shown only now: they would get in the way of the next digit.
        _valueField.Ended += UpdateText;
    }

    /// <summary>By the player or by code; also other bounds.</summary>
    public event Action? Changed;

    protected long Min { get; private set; }
    protected long Max { get; private set; }
    public long Value { get; private set; }

    public virtual void Init(long min, long max)
    {
        (Min, Max) = (min, max);
        UpdateValue(min);
    }

    public void UpdateBounds(long min, long max)
    {
        (Min, Max) = (min, max);
        UpdateValue(Value);
    }

    public void UpdateValue(long value)
    {
        (Value, _isCorrected) = (Clamp(value), false);
        UpdateText();
        Refresh();
    }

    /// <summary>To be asked before anything is done with the value: false when the player wrote another one, and now sees this for the first time.</summary>
    public bool Confirm()
    {
        if (!_isCorrected) return true;
        _isCorrected = false;
        UpdateText();
        return false;
    }

    public void ChangeValueBy(long delta) => UpdateValue(delta > 0 && Value > Unlimited - delta ? Unlimited : Value + delta);

    /// <summary>After another value or other bounds.</summary>
    protected virtual void Refresh()
    {
        (_minusButton.Enabled, _plusButton.Enabled) = (Value > Min, Value < Max);
        Changed?.Invoke();
    }

    private void UpdateText() => _valueField.Text = ResourceHolderFormat.PriceFormat(Value);

    /// <summary>The lower bound holds where there is no room between the two.</summary>
    private long Clamp(long value) => Math.Max(Min, Math.Min(Max, value));

    /// <summary>Also with the thousands apart, as the field itself writes them; 0 for what is no number.</summary>
    private static long Read(string text)
    {
        var digits = string.Concat(text.Where(char.IsAsciiDigit));
        return digits == "" ? 0 : long.TryParse(digits, CultureInfo.InvariantCulture, out var value) ? value : Unlimited;
    }

    /// <summary>A point or a minus would stand there without counting: what the player reads would not be what he pays.</summary>
    private static bool IsOfNumber(char letter) =>
        char.IsAsciiDigit(letter) || char.IsWhiteSpace(letter) || QmCultureInfo.CurrentCulture.NumberFormat.NumberGroupSeparator.Contains(letter);

    private static GameButton Step(string sign) => Button(sign).Inside(11, 3, 11, 3);
}

/// <summary>For what has no natural end, as a price. It begins with the least.</summary>
public sealed class PlusMinusCountChooser(string name, int width = 150) : CountChooser(name, width);

/// <summary>With a knob too, for parts of a whole. It begins with all there is.</summary>
public sealed class UltimateCountChooser : CountChooser
{
    private readonly Slider _slider;

    public UltimateCountChooser(string name, int width = 110, int sliderWidth = 190) : base(name, width)
    {
        var field = Widgets[0];
        Widgets.Clear();
        Widgets.Add(Row(12, new Slider(0, 1).Wide(sliderWidth).Named($"{name}.slider").As(out _slider), field));
        // The knob only knows shares: as a number it would not be exact for large amounts.
        _slider.Changed += share => UpdateValue(share >= 1 ? Max : Min + (long)Math.Round((Max - Min) * (double)share));
    }

    public override void Init(long min, long max)
    {
        base.Init(min, max);
        if (max != Unlimited) UpdateValue(max);
    }

    protected override void Refresh()
    {
        base.Refresh();
        _slider.Visible = Max != Unlimited;
        _slider.Value = Max > Min ? (float)((Value - Min) / (double)(Max - Min)) : 1;
    }
}
