using ContentManagers;
using Engine.Scenes;
using Player;
using QMNet;

namespace Crafting;

/// <summary>Knows what is being made for the hero, in whatever city, and tells the workshop of all that matters to it.</summary>
public sealed class CraftingConnector : Component
{
    private readonly HashSet<string> _taken = [];
    private CraftingData _craftingData = null!;
    private INotifier _notifier = null!;
    private CraftingDialog _crafting = null!;
    private bool _isAsked;

    public bool IsLoaded { get; private set; }

    /// <summary>Again when it has failed before.</summary>
    public void Load()
    {
        if (_isAsked) return;
        _isAsked = true;
        CraftingAPI.GetCraftingItems(states =>
        {
            // What was taken while the answer was on its way is gone.
            _craftingData.Init(states.Where(state => !_taken.Contains(state.CraftId)));
            IsLoaded = true;
            _crafting.Refresh();
        }, error =>
        {
            _isAsked = false;
            _notifier.Notify(SayFailure(error));
        });
    }

    private void Initialize(CraftingData craftingData, IStorageController storage, IResourcesController resources, ISkillsController skills,
        INotifier notifier, IContentAwaiter contentAwaiter)
    {
        (_craftingData, _notifier, _crafting) = (craftingData, notifier, Object.Get<CraftingDialog>()!);
        contentAwaiter.Ready(Load);
        storage.OnCraftAdded += (_, craft) =>
        {
            craftingData.AddCraft(craft);
            _crafting.Refresh();
        };
        storage.OnCraftRemoved += (_, craft) =>
        {
            _taken.Add(craft.CraftId);
            craftingData.RemoveCraft(craft.CraftId);
            _crafting.Refresh();
        };
        storage.OnThingAdded += (_, _) => _crafting.Refresh();
        storage.OnThingRemoved += (_, _) => _crafting.Refresh();
        storage.OnResourcesUpdated += (_, _) => _crafting.Refresh();
        resources.OnResourcesUpdated += _crafting.Refresh;
        skills.OnSkillsUpdated += _crafting.Refresh;
    }
}

/// <summary>Tells the player, wherever he is, that something has been finished. It waits in its city until he takes it.</summary>
public sealed class CraftFinishNotifier
{
    public CraftFinishNotifier(IRecipesManager recipesManager, IEventManager eventManager, INotifier notifier) =>
        eventManager.AddPersistentHandler("HeroEvents.CraftFinished", message =>
        {
            var item = recipesManager.TryGetRecipe(message.Text("recipeId"), out var recipe)
                ? Say("crafting.result.template").Fill(Equipment.GetTagName(recipe.TagId), recipe.Level) : "";
            notifier.Notify(Say("crafting.finished").Fill(item, I18N.Instance.GetServerOrClientString($"teleport.name.{message.Text("scope")}")));
        });
}
