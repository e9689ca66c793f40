using System.Collections;
using Crafting;
using Engine;
using Engine.Loop;
using Player;
using QMNet;
using QMResources;
using Skills;

namespace ContentManagers;

public delegate void ContentReadyEvent();

/// <summary>A gate that opens once, when all catalogues are there.</summary>
public interface IContentAwaiter
{
    /// <summary>Who subscribes after the gate has opened is never called; <see cref="Ready"/> calls those too.</summary>
    event ContentReadyEvent? OnContentReady;
    bool IsInitialized();
    /// <summary>Runs the action now when the gate is open, else when it opens.</summary>
    void Ready(Action cb);
}

/// <summary>
/// Downloads the server's texts and all catalogues side by side. They are read in a fixed order and only after the texts,
/// because units and resources take their names from those.
/// </summary>
public sealed class ContentAwaiter : IContentAwaiter, IDisposable
{
    private const string ResourcesError = "2004", TalentsError = "2007", UnitsError = "2003";

    private readonly IResourceManager _resourceManager;
    private readonly ITroopFactory _troopFactory;
    private readonly ITalentManager _talentManager;
    private readonly IErrorHandler _errorHandler;
    private string? _resourcesData, _talentData, _unitData;
    private bool _isInitialized, _isOver;

    public ContentAwaiter(IHeroStateHolder heroState, IResourceManager resourceManager, ITroopFactory troopFactory, ITalentManager talentManager,
        RecipesManager recipesManager, IErrorHandler errorHandler, Routines routines)
    {
        (_resourceManager, _troopFactory, _talentManager, _errorHandler) = (resourceManager, troopFactory, talentManager, errorHandler);
        var onError = WhileNeeded<string>(errorHandler.HandleError);
        I18N.Instance.Init(() => routines.Run(ContentInitializationPipeline(), Pace.Fixed, () => !_isOver), onError);
        ContentAPI.RequestResource(text => _resourcesData = text, onError);
        ContentAPI.RequestUnits(text => _unitData = text, onError);
        ContentAPI.RequestTalents(heroState.Identity.Race, heroState.Identity.ClassId, text => _talentData = text, onError);
        CraftingAPI.RequestRecipes(WhileNeeded<Recipe[]>(recipesManager.SetRecipes), error => onError(I18N.Instance.GetFailure(error)));
    }

    public event ContentReadyEvent? OnContentReady;

    public bool IsInitialized() => _isInitialized;

    public void Ready(Action cb)
    {
        if (_isInitialized) cb();
        else OnContentReady += () => cb();
    }

    public void Dispose() => _isOver = true;

    private IEnumerator ContentInitializationPipeline()
    {
        while (_resourcesData == null) yield return null;
        if (!TryParse(_resourceManager.ParseResources, ref _resourcesData, ResourcesError)) yield break;
        while (_talentData == null) yield return null;
        if (!TryParse(_talentManager.ParseTree, ref _talentData, TalentsError)) yield break;
        while (_unitData == null) yield return null;
        if (!TryParse(_troopFactory.ParseUnits, ref _unitData, UnitsError)) yield break;
        _isInitialized = true;
        OnContentReady?.Invoke();
    }

    private bool TryParse(Action<string> parse, ref string? data, string errorCode)
    {
        try
        {
            parse(data!);
            data = null;
            return true;
        }
        catch (Exception error)
        {
            Log.Exception(error);
            _errorHandler.HandleError(I18N.Instance.GetFatalError(errorCode));
            return false;
        }
    }

    /// <summary>The player may have left before an answer comes; a failure then must not cover the start screen.</summary>
    private Action<T> WhileNeeded<T>(Action<T> handle) => answer => { if (!_isOver) handle(answer); };
}
