using System.Collections;
using Containers;
using Engine.Loop;
using Player;
using QMNet;
using QMSkills;
using UI;
using UI.Inventory;
using Skills;
using UI.Talents;

namespace Crafting;

/// <summary>
/// The workshop of the city where the hero is. Materials and gold come from its storage and from the bag alike, and what is made
/// waits in the storage. The hero's workbenches are the same everywhere.
/// </summary>
public sealed class CraftingDialog : UIComponent
{
    private const float SecondsBetweenTicks = .25f;

    private StorageDesk _desk = null!;
    private HeroStorage _storages = null!;
    private IHeroStateHolder _heroState = null!;
    private IHeroSkills _heroSkills = null!;
    private IHeroResources _heroResources = null!;
    private CraftingData _craftingData = null!;
    private IRecipesManager _recipesManager = null!;
    private IStuffFactory _stuffFactory = null!;
    private IWarningMessage _warningMessage = null!;
    private ITalentManager _talentManager = null!;
    private ConfirmDialog _confirmDialog = null!;
    private Routine? _ticking;

    /// <summary>Something else is chosen, or there are other numbers.</summary>
    public event Action? Changed;
    /// <summary>Time has passed for what is being made.</summary>
    public event Action? Ticked;
    /// <summary>It was taken from the workbench just now.</summary>
    public event Action<Equipment>? Taken;

    public RecipeSelector Recipes { get; private set; } = null!;
    /// <summary>In the making, and looked at instead of a recipe.</summary>
    public CraftingState? Craft { get; private set; }
    public IEnumerable<CraftingState> Crafts => _craftingData.PendingCraft;
    public int Slots => (int)Math.Clamp(_heroSkills.GetSkill(SKILLS.CRAFTSLOTS), 0, byte.MaxValue);
    /// <summary>There are talents for more workbenches.</summary>
    public bool CanHaveMoreSlots => _talentManager.GetTalentGroup("Bag") != null;
    public bool CanCraft => Dialog is { Busy.IsBusy: false } && _desk.Shown != null && Recipes.SelectedRecipe != null;

    private StorageDialog Dialog => (StorageDialog)Parent!;

    /// <summary>Why nothing new can be begun, whatever it is; empty when it can.</summary>
    public string Hindrance =>
        _desk.Shown is { Room.FreeSlots: < 1 } ? Say("storage.overflow") : _craftingData.CraftCount >= Slots ? Say("crafting.screen.no.slots") : "";

    public long GetAvailableResourceCount(string resId) =>
        _desk.Shown is { Id: var id } ? _storages.GetStorage(id).GetResourceCount(resId) + _heroResources.GetResourceCount(resId) : 0;

    public bool IsEnoughResources(Recipe recipe) => recipe.Requirements.All(needed => GetAvailableResourceCount(needed.resId) >= needed.value);
    /// <summary>The hero could not wear yet what is made.</summary>
    public bool IsTooHigh(Recipe? recipe) => recipe?.Level > _heroState.Stats.Level;
    public bool HasEnoughGold(long price) => GetAvailableResourceCount("gold") >= price;

    /// <summary>What is crafted may come from a recipe that is gone.</summary>
    public Recipe? RecipeOf(CraftingState craft) =>
        _recipesManager.TryGetRecipe(Equipment.GetSpriteId(craft.TagId, craft.Level), out var recipe) ? recipe : null;

    public void Refresh()
    {
        if (Craft != null && !_craftingData.Contains(Craft.CraftId)) Recipes.SelectFirstRecipe();
        else Changed?.Invoke();
    }

    public void SelectCraft(string craftId)
    {
        if (!_craftingData.TryGetCraft(craftId, out var craft)) return;
        Recipes.Deselect();
        Craft = craft;
        Changed?.Invoke();
    }

    public void OnCraftRequest()
    {
        if (!CanCraft || Recipes.SelectedRecipe is not { } recipe) return;
        if (GetCraftError(recipe) is { } error) _warningMessage.Show(error);
        else Dialog.Give((taken, refused) => CraftingAPI.Craft(recipe.Id, taken, refused));
    }

    /// <summary>What is made at once, for crystals, needs neither a workbench nor gold.</summary>
    public bool TryGetFastCraftError(Recipe recipe, out string error)
    {
        error = !IsEnoughResources(recipe) ? Say("crafting.no.resources") : _desk.Shown is { Room.FreeSlots: < 1 } ? Say("storage.overflow") : "";
        return error != "";
    }

    public void TakeCraftResult(CraftingState craft) => Finish((taken, refused) => CraftingAPI.FinishCraft(craft.CraftId, taken, refused));

    /// <summary>It may be ready by the time the player has agreed: then it costs nothing.</summary>
    public void PurchaseResult(CraftingState craft) => _confirmDialog.Show(Say("crafting.confirm.header"),
        Say("crafting.confirm.message").Fill(craft.GetFastFinishPrice()), Say("warning.defaultaccept"), () =>
        {
            if (craft.IsReady) TakeCraftResult(craft);
            else Finish((taken, refused) => CraftingAPI.FastFinishCraft(craft.CraftId, taken, refused));
        });

    public void GoToTalents() =>
        _warningMessage.Show(Say("recruiting.warning.gototalent"), () => UIManager.Push<TalentsDialog>()?.SelectTalent("Bag"));

    /// <summary>In the order in which the player would mend it.</summary>
    private string? GetCraftError(Recipe recipe) =>
        !IsEnoughResources(recipe) ? Say("crafting.no.resources")
        : _craftingData.CraftCount >= Slots ? Say("crafting.screen.no.slots")
        : _desk.Shown!.Room.FreeSlots < 1 ? Say("storage.overflow")
        : !HasEnoughGold(recipe.CraftPrice) ? Say("crafting.no.gold") : null;

    private void Finish(Action<Action<string>, Action<string>> call)
    {
        Equipment? made = null;
        Dialog.Give((taken, refused) => call(answer =>
        {
            made = Equipment.ParseFromJson(QMNet.Json.TryParse(answer).Child("thing"), _stuffFactory);
            taken();
        }, refused), () => { if (made is { TemplateId: not "" }) Taken?.Invoke(made); });
    }

    private void Initialize(HeroStorage storages, IHeroStateHolder heroState, IHeroSkills heroSkills, IHeroResources heroResources,
        CraftingData craftingData, IRecipesManager recipesManager, IStuffFactory stuffFactory, IWarningMessage warningMessage, ITalentManager talentManager)
    {
        (_storages, _heroState, _heroSkills, _heroResources) = (storages, heroState, heroSkills, heroResources);
        (_craftingData, _recipesManager, _stuffFactory) = (craftingData, recipesManager, stuffFactory);
        (_warningMessage, _talentManager) = (warningMessage, talentManager);
        (_desk, _confirmDialog) = (Object.Get<StorageDesk>()!, Object.Get<ConfirmDialog>()!);
        _desk.Changed += Refresh;
        Recipes = new(recipesManager);
        Recipes.Changed += () =>
        {
            Craft = null;
            Changed?.Invoke();
        };
    }

    internal void Enter()
    {
        FindRecipes();
        Refresh();
        _ticking = Run(Tick());
    }

    internal void Leave() => _ticking?.Stop();

    /// <summary>The catalogue comes after the interface, and maybe after the player.</summary>
    private void FindRecipes()
    {
        if (Recipes.SelectedGrade == 0 && _recipesManager.Recipes.Any()) Recipes.Init(_heroState.Stats.Level);
    }

    private IEnumerator Tick()
    {
        while (true)
        {
            yield return new Wait(SecondsBetweenTicks);
            FindRecipes();
            Ticked?.Invoke();
        }
    }
}
