/*
 * Leads a hero from the tutorial through battles by clicking like a player, and reads the game's
 * own objects to know when and where to click. A battle goes through Attack, then Command, Watch
 * or a retreat, then Leave, and Walk proves that the map works again. The steps wait for the state
 * that the next one needs, so their order matters. They share _flight, which must be set before
 * the first of them.
 */
using Autofac;
using Engine.Scenes;
using graph;
using Microsoft.Xna.Framework;
using QM.SceneManagement;
using Quillmere.Battle;
using StrategicalMap;
using UI;

namespace Tests.Pilot;

/// <summary>
/// The tutorial by auto-battle, then three battles of a new hero: one fought by hand with every kind of order, one by
/// auto-battle, one fled from. After each the map must take orders again. It takes ten minutes; start it with "pilot battles".
/// </summary>
public sealed partial class Campaign
{
    /// <summary>Said by a pilot who has arrived and stays.</summary>
    public const string Resting = "The pilot rests.";

    private static readonly string[] Everything = ["defence", "spell", "walk", "choice", "blow after a walk", "shot"];
    /// <summary>What the pages say that come with the battles of the tutorial.</summary>
    private static readonly string[] Lessons = ["Click one, and the troop goes there", "Once a round you may cast a spell", "The spyglass shows both armies"];
    /// <summary>
    /// Kinds of orders given so far, kept from battle to battle. Order looks here to put some of
    /// those not yet given first.
    /// </summary>
    private readonly HashSet<string> _done = [];
    private Flight _flight = null!;

    private SceneHost Scenes => _flight.Client.Project.Scenes;

    public async Task Fight(Flight flight)
    {
        _flight = flight;
        await Enter();
        for (var battle = 1; battle == 1 || _done.Count < Everything.Length; battle++)
        {
            await Attack();
            await Command();
            await Leave();
            await Walk();
            Console.WriteLine($"battle {battle}, until now: {string.Join(", ", _done)}");
        }
        await Attack();
        await Watch();
        await Leave();
        await Walk();
        await Attack();
        await flight.Click("battle.retreat");
        await flight.Click("flee.safe");
        await Leave();
        await Walk();
    }

    /// <summary>The first battle of a new player, in which nobody then gives an order.</summary>
    public async Task Stay(Flight flight)
    {
        _flight = flight;
        await Begin();
        await Attack();
        await flight.Click("help.close");
        Console.WriteLine(Resting);
        // Never ends by itself: the game runs on until its window is closed, and Flight.Run then
        // answers 1, as the journey did not arrive.
        await Task.Delay(Timeout.Infinite);
    }

    private T? Find<T>(string scene) where T : class => _flight.Find<T>(scene);
    /// <summary>
    /// Resolved anew at each call, because the services belong to the scene of the present battle.
    /// Call it only while that scene is loaded.
    /// </summary>
    private T Battle<T>() where T : notnull => Scenes.Find(SceneNames.Battler)!.Scope.Resolve<T>();

    private async Task Begin()
    {
        await _flight.Click("news.ok");
        await _flight.Click("start.tutorial");
        await OnMap();
    }

    private async Task Enter()
    {
        await Begin();
        for (var lesson = 0; !_flight.Sees("posttutor.next"); lesson++, await Task.Delay(2000))
        {
            await Attack();
            // Others than the tutorial's own enemies may have come between.
            if (lesson < Lessons.Length)
            {
                await _flight.Read(Lessons[lesson]);
                await _flight.Click("help.close");
            }
            await Watch();
            await Leave();
        }
        for (; _flight.Sees("posttutor.next"); await Task.Delay(1500)) await _flight.Click("posttutor.next");
        await _flight.Click("start.create");
        // Some peoples have to be bought.
        await _flight.Until(() => _flight.Sees("drum.next"), "the peoples stand in a ring");
        for (; !_flight.Sees("race.select"); await Task.Delay(1500)) await _flight.Click("drum.next");
        await _flight.Click("race.select");
        await _flight.Click("class.warrior");
        await _flight.Click("hero.name");
        await _flight.Type("Rowan");
        await _flight.Click("hero.create");
        await OnMap();
        // Escape pressed before the menu is there would not close it, and it would then lie over
        // the map when the next attack begins.
        await _flight.Until(() => UIManager.GetComponent<UI.Quests.DailyQuestsMenu>()?.IsShowing() == true, "the tasks of the day are shown");
        await _flight.Press("Escape");
    }

    private async Task OnMap()
    {
        // After the last battle of the tutorial its closing pages may come instead of the hero, so
        // either ends the wait.
        await _flight.Until(() => Find<Controller>(SceneNames.StrategicMap)?.hero != null || _flight.Sees("posttutor.next"), "the hero stands on the map, or the tutorial is over");
        // A level won in the battle is told first.
        if (UIManager.GetComponent<UI.LevelUp.LvlUpDialog>() is { IsDue: true }) await _flight.Click("levelup.accept");
    }

    private async Task Walk()
    {
        var (map, hero) = (Find<StrategicalMap.Map>(SceneNames.StrategicMap)!, Find<Controller>(SceneNames.StrategicMap)!.hero!);
        var from = hero.Position;
        // Free looks at the 24 cells whose larger offset is exactly three, such as (3, -1) but not
        // (2, 2), and gives the screen place of the first that has a route and no tagged piece
        // over it. The cast to a nullable makes "none" null and not the point (0, 0).
        await _flight.Until(() => Free() != null, "there is somewhere to walk");
        await Touch(Free()!.Value);
        await _flight.Until(() => hero.Position != from, "the hero walks");

        // A battle may have ended beside a wood, and a touch on a person or a house means that one.
        Vector2? Free() => Enumerable.Range(-3, 7).SelectMany(x => Enumerable.Range(-3, 7).Select(y => new GridPosition(x, y)))
            .Where(way => Math.Max(Math.Abs(way.x), Math.Abs(way.y)) == 3).Select(way => from + way)
            .Where(cell => map.Location.IsReachable(cell) && map.Location.GetRoute(from, cell).Count > 0)
            .Select(cell => map.Board.Camera.ToScreen(map.ToBoard(map.GetScenePosition(cell))))
            .Where(pixel => !map.Board.Pieces.Any(piece => piece.Tag != null && map.Board.AreaOf(piece).Contains(pixel)))
            .Select(pixel => (Vector2?)pixel).FirstOrDefault();
    }

    private async Task Attack()
    {
        await OnMap();
        var controller = Find<Controller>(SceneNames.StrategicMap)!;
        // Asked again at each use, since figures move and vanish. Hidden bots and those not on the
        // map are passed over; with none left MinBy gives null.
        BotBehaviour? Near() => Find<Crowd>(SceneNames.StrategicMap)?.Figures.OfType<BotBehaviour>().Where(b => !b.IsHidden && b.Status == HeroStatus.Map)
            .MinBy(b => b.Position.Magnitude(controller.hero!.Position));
        await _flight.Until(() => Near() != null, "an enemy is near");
        // A battle may begin between any two of these steps, so each looks whether its scene is
        // loaded before it acts on the map.
        if (!Scenes.IsLoaded(SceneNames.Battler)) controller.Scout(Near()!);
        // Some enemies do not wait to be attacked.
        await _flight.Until(() => Scenes.IsLoaded(SceneNames.Battler) || _flight.Sees("scouting.attack"), "the enemy is seen");
        if (!Scenes.IsLoaded(SceneNames.Battler)) await _flight.Click("scouting.attack");
        await _flight.Until(() => Scenes.IsLoaded(SceneNames.Battler), "the battle begins");
        // The loaded scene is not enough: the connection must be ready and the arena built, for
        // Touch reads the arena without asking for null.
        await _flight.Until(() => Battle<QMNet.IBattleNetManager>().IsReady && Find<BattleView>(SceneNames.Battler)?.Arena != null, "the field is open");
    }

    private async Task Watch()
    {
        await _flight.Click("battle.auto");
        await _flight.Until(() => Battle<BattleController>().aiActivated, "the troops fight by themselves");
    }

    private async Task Leave()
    {
        // A battle that plays itself takes its time; whoever starts the pilot says how much of it there is.
        while (!_flight.Sees("battle.splash")) await Task.Delay(500);
        await _flight.Click("battle.splash");
        await _flight.Click("result.next");
        // A reward is not offered after every battle. The wait ends with the offer or with the
        // closed scene, and the scene then tells which of the two happened.
        await _flight.Until(() => !Scenes.IsLoaded(SceneNames.Battler) || _flight.Sees("reward.take"), "the losses were read");
        if (Scenes.IsLoaded(SceneNames.Battler)) await _flight.Click("reward.take");
        await _flight.Until(() => !Scenes.IsLoaded(SceneNames.Battler), "the battle is left");
        await OnMap();
    }

    private async Task Command()
    {
        var (input, model) = (Battle<BattleStateMachine>(), Battle<BattleModel>());
        while (true)
        {
            await _flight.Until(
                () => model.BattleResult != null || input.CanAct && Find<CellSelector>(SceneNames.Battler)!.IsActive, "there is something to order");
            if (model.BattleResult != null) return;
            var kind = await Order(input, model);
            // The state must leave SelectCell before the next round, else the same troop could be
            // ordered twice. A spell is excepted: it leaves the turn with the troop, and Order has
            // already waited for its end.
            await _flight.Until(() => input.State != InputState.SelectCell || kind == "spell", $"ordered: {kind}");
            _done.Add(kind);
        }
    }

    /// <summary>
    /// Gives one order and returns its kind. The cases that ask _done come before the plain shot
    /// and blow, as a troop able to shoot or strike would otherwise do just that each time. The
    /// later cases have no such check and carry the battle to its end.
    /// </summary>
    private async Task<string> Order(BattleStateMachine input, BattleModel model)
    {
        var me = model.GetTroopById(model.ActiveTroopId);
        int[] foes = [.. model.GetOpponentCells(model.PlayerId)], own = [.. model.GetParticipantCells(model.PlayerId)];
        var reach = model.GetRunnableCells(me, [.. foes, .. own]).ToArray();
        int Neighbours(int cell) => model.GetNeighourOpponentsCount(cell);
        var shoots = model.CanShootAndNotBlocked(me.Model, me.CellIndex);

        if (!_done.Contains("defence"))
        {
            await _flight.Click("battle.defend");
            return "defence";
        }
        if (!_done.Contains("spell") && input.CanCast && model.HasManaForAnySpell())
        {
            await _flight.Click("battle.spells");
            await _flight.Click("spell.cast");
            await _flight.Until(() => input.IsAiming, "the spell looks for a target");
            model.TryGetSpell(model.Spells[0].spellId, out var spell);
            await Touch(spell.targets == QMNet.Targets.Allies ? own[0] : foes[0]);
            // Both are needed: the spent cast shows that the spell was taken, and CanAct that the
            // troop can be ordered again.
            await _flight.Until(() => !model.PlayerCanCast && input.CanAct, "the spell is cast, and the same troop goes on");
            return "spell";
        }
        // FirstOrDefault gives 0 when no cell fits, so here and below 0 is read as none.
        if (!_done.Contains("walk") && reach.FirstOrDefault(c => Neighbours(c) == 0) is > 0 and var free)
        {
            await Touch(free);
            return "walk";
        }
        // A cell beside two or more foes leaves open whom to strike. The first touch names the
        // cell, the second a foe at distance 1 from it.
        if (reach.FirstOrDefault(c => Neighbours(c) > 1) is > 0 and var between && !_done.Contains("choice"))
        {
            await Touch(between);
            await _flight.Until(() => input.State == InputState.MultiAttack, "there is a choice");
            await Touch(foes.First(f => model.Map.FlyingDistance(f, between) == 1));
            return "choice";
        }
        if (shoots)
        {
            await Touch(foes[0]);
            return "shot";
        }
        // With exactly one foe beside the cell there is nothing to choose, and a single touch both
        // walks and strikes.
        if (reach.FirstOrDefault(c => Neighbours(c) == 1) is > 0 and var beside)
        {
            await Touch(beside);
            return "blow after a walk";
        }
        if (foes.FirstOrDefault(f => model.Map.FlyingDistance(f, me.CellIndex) == 1) is > 0 and var at)
        {
            await Touch(at);
            return "blow";
        }
        if (reach.Length > 0)
        {
            // No foe can be struck, so the troop goes where its nearest foe is closest: a cell
            // with foes at 4 and 2 is taken before one with foes at 3 and 5, as 2 is less than 3.
            await Touch(reach.MinBy(c => foes.Min(f => model.Map.FlyingDistance(c, f))));
            return "walk";
        }
        await _flight.Click("battle.end-turn");
        return "end of turn";
    }

    private Task Touch(int cell)
    {
        var view = Find<BattleView>(SceneNames.Battler)!;
        var middle = view.Arena!.Board.Camera.ToScreen(MovementGrid.ToBoard(view.CellToPosition(cell)));
        // A card may stand before it; then it is seen beside that.
        var around = from x in Enumerable.Range(-8, 17) from y in Enumerable.Range(-8, 17) select middle + new Vector2(x * 4, y * 4);
        // Tries 17 by 17 points, 4 pixels apart and up to 32 to each side of the middle, and takes
        // the nearest where CellAt still gives this cell. If none does, MinBy throws, as a Vector2
        // cannot be null.
        return Touch(around.Where(pixel => view.CellAt(pixel) == cell).MinBy(pixel => Vector2.Distance(pixel, middle)));
    }

    /// <summary>A place of the board, as soon as nothing covers it.</summary>
    private async Task Touch(Vector2 place)
    {
        await _flight.Until(() => !_flight.Client.Window.Screen.Takes(place.ToPoint()), "the board can be touched");
        await _flight.Click(place.ToPoint());
    }
}
