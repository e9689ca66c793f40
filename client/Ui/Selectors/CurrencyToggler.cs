using Engine.Widgets;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Chooses the currency of a price.</summary>
public sealed class CurrencyToggler(params IReadOnlyList<string> currencies) : Pile
{
    private readonly Choice _toggles = new();

    /// <summary>Null before <see cref="Init"/>.</summary>
    public string? CurrentCurrency => _toggles.Selected < 0 ? null : currencies[_toggles.Selected];
    public bool IsGold => CurrentCurrency == "gold";

    /// <summary>Once the resources have their names. Chooses the first currency and tells of it.</summary>
    public void Init(Action<string> onSelectCurrency, IResourceManager resourceManager)
    {
        Widgets.Add(Row(4, currencies.Select(id => _toggles.Add(
            ToggleButton(Text($"<sprite name={id}> {resourceManager.GetResource(id).Name}", TextStyle.Label with { Size = 16 }), staysOn: true)
                .Named($"currency.{id}")))));
        _toggles.Changed += place => onSelectCurrency(currencies[place]);
        _toggles.Selected = 0;
    }
}
