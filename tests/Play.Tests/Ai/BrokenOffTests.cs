/*
 * Starts the automatic battle twice and checks that mounting ends it, and then that changing the
 * scene does. Begin waits until the battle is really under way; the Meadow base class supplies the
 * world, the player and the mount.
 */
using Orvex;
using Orvex.ZGame;
using Play.Tests.Rides;
using VeltEngine.Behaviors;
using Zproto;

namespace Play.Tests.Ai;

/// <summary>What ends the automatic battle besides the key.</summary>
[Collection(nameof(RunningGame))]
public sealed class BrokenOffTests : Meadow
{
    const int Pass = 102;

    /// <summary>
    /// True if the switch is on or an existing tree is enabled, so its negation demands that both
    /// have stopped.
    /// </summary>
    static bool Fights => Me.GetAttr<bool>(EAttrLocalType.EAutoBattleSwitch) || ZAIMgr.Instance.GetBehaviorTree(Me.Uuid) is { } tree && BehaviorTicker.Instance!.IsTreeEnabled(tree);

    [Fact]
    public void Riders_and_travellers_do_not_fight_by_themselves()
    {
        Begin();
        Call(Stag);
        world.Until(() => Me.IsRiding && !Fights, 5);
        GetOff();
        world.StepUntil(() => Me is { IsRiding: false } && Walker.State == EActorState.ActorStateDefault);

        // The ride has ended the battle, so it has to be started again for the journey.
        Begin();
        player.Order(Pass);
        world.StepUntil(() => SceneMgr.Instance.SceneId == Pass && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Leaves time for a battle that would start again after the arrival.
        walker.Pass(0.5f);
        Assert.False(Fights);
    }

    void Begin()
    {
        world.StepUntil(() => Me.GetComponent<AIComp>()!.Loaded);
        Me.SetAttr(EAttrLocalType.EAutoBattleSwitch, true);
        world.StepUntil(() => BehaviorTicker.Instance!.IsTreeEnabled(ZAIMgr.Instance.GetBehaviorTree(Me.Uuid)!));
    }
}
