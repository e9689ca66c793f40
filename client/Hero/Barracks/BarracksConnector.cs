using Engine.Scenes;
using Player;

namespace UI.Barracks;

/// <summary>Carries what is pushed into the barracks. They live as long as those who tell of it.</summary>
public sealed class BarracksConnector : Component
{
    private void Initialize(IHeroStateHolder heroState, IStateController state, ISkillsController skills, IArmyController army, IResourcesController resources)
    {
        var barrack = Object.Get<Barrack>()!;
        state.OnCityEntered += () => barrack.ManageCityEntered(heroState.Location.CityId);
        // Whatever was open belonged to the place.
        state.OnCityLeft += UIManager.Close;
        army.OnTroopsUpdate += barrack.OnTroopsUpdate;
        army.OnSubordinationUpdate += barrack.Refresh;
        army.OnReserveUpdate += _ => barrack.OnReserveUpdate();
        resources.OnResourcesUpdated += barrack.Refresh;
        skills.OnSkillsUpdated += barrack.OnSkillsUpdated;
    }
}
