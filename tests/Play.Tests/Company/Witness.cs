/*
 * Collects what one client sees of a monster, for answers to another process. Blows come in
 * through a subscription, while changes of state are found by comparing frames in Look, which
 * therefore has to run once after each frame. Tell joins both lists with the step shown and the
 * loot in the bag. Describe keeps nothing and can be asked about anybody.
 */
using Orvex;
using Orvex.ZGame;
using Tiderun;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Company;

/// <summary>What one client sees of a fight with a monster, and what its player has of it.</summary>
sealed class Witness : IDisposable
{
    readonly long monster;
    readonly IDisposable hits;
    /// <summary>
    /// Neither list is emptied, so each Tell repeats everything since the start.
    /// </summary>
    readonly List<string> blows = [], states = [];
    /// <summary>
    /// The state at the last Look, which makes a state count once however long it lasts.
    /// </summary>
    EActorState last;

    public Witness(long monster)
    {
        this.monster = monster;
        hits = GlobalBroker.GetSubscriber<OnBeHitEvent>().Subscribe(hit =>
        {
            // The broker reports hits on others too. An entry reads attacker, colon, health lost.
            if (hit.Entity.Uuid == monster)
                blows.Add($"{hit.EventData.AttackerUuid}:{hit.EventData.Damage.HpLessenValue}");
        });
    }

    /// <summary>
    /// Being known is not enough: its animation must have loaded and no change of scene may be
    /// running.
    /// </summary>
    public bool IsThere => ZEntityMgr.Instance.GetEntity(monster)?.Model?.AnimComp is { IsLoadedCompleted: true } && !SceneSwitchController.Instance.IsRunning;

    /// <summary>Once in each frame.</summary>
    public void Look()
    {
        // A monster that is out of sight keeps its last state, so its absence is not taken for a
        // change.
        var state = ZEntityMgr.Instance.GetEntity(monster)?.StateMachine.CurrentState ?? last;
        // The pattern binds first: the state must be new, and be either of the two.
        if (state != last && state is EActorState.ActorStateBreaking or EActorState.ActorStateDead)
            states.Add($"{state}");
        last = state;
    }

    /// <summary>How somebody is, as this client sees it.</summary>
    public static string Describe(long uuid) => ZEntityMgr.Instance.GetEntity(uuid) is { } one
        ? $"{(one.GetAttr<bool>(EAttrModelType.EModelRenderInvisible) ? "hidden " : "")}{one.StateMachine.CurrentState} {(one.GetIsInCombat() ? "fights" : "in peace")} {one.GetAttr<long>(EAttrType.AttrHp)} {one.GetInteractSitStage()} {HeldBy(one)} {LastLine}" : "";

    /// <summary>His fishing rod, and the fish.</summary>
    static string HeldBy(ZEntity one) => $"{one.Model?.GetAttr<string>(EAttrModelType.EModelCMountFishingRod)} {one.Model?.GetAttr<string>(EAttrModelType.EModelCMountFishingFish)}";

    /// <summary>Of the chat.</summary>
    static string LastLine => Eval<string>("local lines = require('play.speaking').lines local last = lines[#lines] return last.name and last.name .. ': ' .. last.text or ''")!;

    /// <param name="item">what the monster leaves behind</param>
    public string Tell(string item) => string.Join(' ',
    [
        .. blows, .. states, $"step {ShownStep}",
        $"loot {Eval<int>($"for _, item in ipairs(require('data.bag').Items()) do if item.row.Id == {item} then return item.count end end return 0")}",
    ]);

    public void Dispose() => hits.Dispose();
}
