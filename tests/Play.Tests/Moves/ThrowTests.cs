/*
 * Checks that two entities seized by a throw hang at a bone of the thrower, and that the player
 * stands at his old height again afterwards. Teach swaps the loaded battle data for a single skill
 * with a ThrowMove event. The test then points the ThrowMoveComponent of player and fox at the
 * troll and puts both into the stiff state by hand, so no blow is struck. The battle data is
 * shared by the whole game, so Dispose loads it again.
 */
using System.Text.Json;
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Moves;

[Collection(nameof(RunningGame))]
public sealed class ThrowTests : IDisposable
{
    const int Troll = 1, Fox = 2, Blow = 120101;
    const string Hand = "R_Hand_J";

    readonly Stage stage = new Stage().Player().Monster(Troll).Monster(Fox);

    public void Dispose()
    {
        // The stage has to outlive the reload, because its Until is what waits for the task.
        var own = ZBattleDataMgr.Instance.ReLoad().AsTask();
        stage.Until(() => own.IsCompleted);
        stage.Dispose();
    }

    [Fact]
    public void Who_is_seized_hangs_at_the_hand_until_it_lets_go()
    {
        var (troll, fox) = (stage.Others[0], stage.Others[1]);
        stage.Until(() => stage.Me.Model!.Loaded && stage.Others.All(other => other.Model!.Loaded));
        Teach($$"""{ "ThrowMove": { "bindTime": 0.2, "bindTrans": "{{Hand}}", "bindSpeed": 40, "ingTime": 1, "beginMotion": "", "ingMotion": "", "endMotion": "", "endCurveName": "" } }""");
        var hand = default(BoneTransformBinder);
        Assert.True(troll.Model!.ModelGoComp!.TryBindTransform(Hand, ref hand));
        var feet = stage.Me.GetLocalAttrVirtualPos();
        foreach (var seized in (ZEntity[])[stage.Me, fox])
        {
            // Target, stiff type and stiff time are in place before either entity enters the stiff
            // state below.
            seized.PureComponents.Get<ThrowMoveComponent>() = new() { TargetUuid = troll.Uuid, SkillId = Blow, SkillStageId = 0 };
            seized.SetAttr(EAttrLocalType.EAttrStiffType, (int)EBehitType.BehitStiffThrowMove);
            seized.SetAttr(EAttrLocalType.EAttrStiffTime, 1f);
        }
        stage.Me.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateStiff);
        fox.StateMachine.EnterState(EActorState.ActorStateStiff);
        // 0.6 lies past the bindTime of 0.2 and short of the ingTime and stiff time of 1, so both
        // must still be at the hand.
        stage.Pass(0.6f);
        foreach (var seized in (ZEntity[])[stage.Me, fox])
            Assert.InRange((seized.GetAttrGoPosition() - hand.Position).Length, 0, 0.2f);
        hand.Unbind();
        stage.Until(() => stage.Me.StateMachine.CurrentState == EActorState.ActorStateDefault && MathF.Abs(stage.Me.GetLocalAttrVirtualPos().Y - feet.Y) < 0.1f);
    }

    /// <param name="happening">of the troll's blow, instead of all that skills do</param>
    static void Teach(string happening)
    {
        var logic = JsonSerializer.Deserialize<ZLogicDataSourceTotal>($$"""{ "skills": { "{{Blow}}": [{ "events": [{{happening}}] }] } }""", new JsonSerializerOptions { Converters = { new BattleLogicConverter() } })!;
        ZBattleDataMgr.Instance.UnInit();
        ZLogicCache.Instance.Clear();
        ZBattleDataMgr.Instance.Take(logic);
    }
}
