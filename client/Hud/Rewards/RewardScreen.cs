using Player;
using QMAudio;
using QMStore;
using Utils.WebRequest;

namespace UI;

/// <summary>
/// What the hero has won, dealt card by card over a darkened world. It stays until the player takes it, or until a battle
/// or another scene takes its place.
/// </summary>
public sealed class RewardScreen : UIDialog
{
    private IHeroResources _heroResources = null!;
    private InsufficientFunds _warning = null!;
    private RewardViewController _view = null!;
    private Rewards? _reward;
    private Action _onClose = () => { };
    private Func<Action<string>, IAsyncOperation>? _onDouble;

    /// <summary>Shows it now; whoever does not have the screen for himself waits with <see cref="Occasions"/>.</summary>
    /// <param name="onClose">It is taken, once and in any case.</param>
    /// <param name="onDouble">The order that doubles it for its price. Only what the server has doubled is dealt again.</param>
    public void Render(Rewards reward, Action onClose, Func<Action<string>, IAsyncOperation>? onDouble = null)
    {
        Leave();
        (_reward, _onClose, _onDouble) = (reward, onClose, reward.canDouble ? onDouble : null);
        UIManager.TryToPush(this);
    }

    protected internal override void Open()
    {
        if (_reward == null) return;
        _view.Open(_reward, _onDouble != null);
        Sounds.Play(Sounds.Acclaim);
    }

    protected internal override void Close()
    {
        if (_reward == null) return;
        // Who comes from the bank with the crystals for doubling closes only the bank.
        if (!UIManager.IsInterrupted && UIManager.GetCurrentDialog() != this && UIManager.GetComponent<Occasions>() is { } occasions)
        {
            occasions.Await(this);
            return;
        }
        _reward = null;
        _warning.Close();
        _onClose();
    }

    protected internal override void OnAwake()
    {
        _warning = Object.Add("funds").Add<InsufficientFunds>();
        Root.Add(_view = new(Leave, Double, Busy));
    }

    private void Initialize(IHeroResources heroResources) => _heroResources = heroResources;

    private void Double()
    {
        if (_reward is not { } reward || _onDouble is not { } order) return;
        if (!_heroResources.HasEnoughResource("crystal", reward.cost)) _warning.Open(() => UIManager.Push("bank"));
        else Order(order, () =>
        {
            _onDouble = null;
            _view.ShowDoubleAnimation();
            UIManager.GetComponent<Tidings>()?.Know(reward.things);
            Sounds.Play(Sounds.Acclaim);
        });
    }
}
