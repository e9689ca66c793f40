using Player;
using QMNet;
using QMNet.Packets.Hero;

namespace UI.Profile;

/// <summary>Orders to put things on and take them off. What comes of them is pushed.</summary>
public sealed class Wardrobe(IHeroEquipment heroEquipment)
{
    /// <summary>What is worn there comes off first; if the server will not have that, the other thing stays in the bag.</summary>
    public void Put(Equipment thing, Action done, Action<string> failed)
    {
        if (heroEquipment.GetSlotStuff(thing.slot) is { } worn) TakeOff(worn, PutOn, failed);
        else PutOn();

        void PutOn() => HeroAPI.SendHeroData(new PutOn(thing.Id).json, "put-on", _ => done(), failed);
    }

    public void TakeOff(Equipment thing, Action done, Action<string> failed) =>
        HeroAPI.SendHeroData(new TakeOff(thing.Id).json, "take-off", _ => done(), failed);
}
