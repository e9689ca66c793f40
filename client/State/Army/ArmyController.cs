/*
 * Takes the server's pushes about the hero's army into IHeroArmy and then tells subscribers. The
 * constructor registers three persistent handlers; each changes the army first and raises its
 * event last, so a subscriber that reads the army sees the new state.
 */
using QMNet;

namespace Player;

public delegate void ArmyEvent();
public delegate void ReserveEvent(string[] unitIds);
public delegate void ArmySlotEvent(int[] slotIds);

public interface IArmyController
{
    event ArmyEvent? OnSubordinationUpdate;
    event ReserveEvent? OnReserveUpdate;
    event ArmySlotEvent? OnTroopsUpdate;
}

public sealed class ArmyController : IArmyController
{
    public ArmyController(IEventManager em, IHeroArmy heroArmy)
    {
        em.AddPersistentHandler("HeroEvents.SubordinationUpdated", m =>
        {
            heroArmy.Subordination = m.Int("subordination");
            OnSubordinationUpdate?.Invoke();
        });
        em.AddPersistentHandler("HeroEvents.ReserveUpdated", m =>
        {
            // Kept as an array because it is walked twice: for the changes, then for the ids.
            var units = m.Fields("units").ToArray();
            foreach (var (id, delta) in units) heroArmy.UpdateReserve(id, delta.Int());
            OnReserveUpdate?.Invoke([.. units.Select(u => u.Key)]);
        });
        em.AddPersistentHandler("HeroEvents.TroopsUpdated", m =>
        {
            var troops = m.Items("troops");
            foreach (var troop in troops) heroArmy.UpdateUnit(troop.Int("slotId"), troop.Text("unitId"), troop.Int("count"));
            // Only after the last troop: when a type moves from slot 0 to slot 1, refreshing in
            // between could drop its reserve count.
            heroArmy.RefreshReserveContents();
            OnTroopsUpdate?.Invoke([.. troops.Select(t => t.Int("slotId"))]);
        });
    }

    public event ArmyEvent? OnSubordinationUpdate;
    public event ReserveEvent? OnReserveUpdate;
    public event ArmySlotEvent? OnTroopsUpdate;
}
