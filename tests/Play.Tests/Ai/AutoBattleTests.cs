/*
 * Turns the player's automatic battle on in a stage with a server and checks what it does and who
 * can interrupt it. A test waits until the AI and the model are loaded, sets the switch attribute,
 * and then steps the stage until the state it looks for appears. Whether the character runs by
 * itself is read from CtrlAutoMoveComp.
 */
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine;
using Zproto;

namespace Play.Tests.Ai;

/// <summary>The character fights by itself.</summary>
[Collection(nameof(RunningGame))]
public sealed class AutoBattleTests
{
    const int Troll = 1, Wolf = 4;

    static bool IsRunningByItself => ZEntityMgr.Instance.PlayerEnt!.GetComponent<CtrlAutoMoveComp>()!.IsInitialized;

    [Theory]
    [InlineData(Wolf)]
    [InlineData(Troll)]
    public void It_fells_who_is_near(int monster)
    {
        using var stage = new Stage(withServer: true).Player().Monster(monster);
        stage.Until(() => stage.Me.GetComponent<AIComp>()!.Loaded && stage.Me.Model!.Loaded);
        stage.Me.SetAttr(EAttrLocalType.EAutoBattleSwitch, true);
        // The state machine may still be null; the comparison is then false and the wait goes on.
        stage.Until(() => stage.Others[0].StateMachine?.CurrentState == EActorState.ActorStateDead);
        stage.Me.SetAttr(EAttrLocalType.EAutoBattleSwitch, false);
        // After the switch is off, some time passes so that the run and the last action can end.
        stage.Pass(1);
        Assert.False(IsRunningByItself);
        Assert.Equal(EActorState.ActorStateDefault, stage.Me.StateMachine.CurrentState);
    }

    [Fact]
    public void Who_steers_has_his_way()
    {
        using var stage = new Stage(withServer: true).Player().Monster(Troll).Monster(Troll);
        stage.Until(() => stage.Me.GetComponent<AIComp>()!.Loaded && stage.Me.Model!.Loaded);
        stage.Me.SetAttr(EAttrLocalType.EAutoBattleSwitch, true);
        stage.Until(() => IsRunningByItself);
        // The key counts as held until the KeyUp below, so the steering lasts through both checks.
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.S, 0, 0));
        stage.Frames(5);
        Assert.False(IsRunningByItself);
        var place = stage.Me.GetLocalAttrVirtualPos();
        stage.Pass(0.5f);
        // The lower limit shows that the key really moves the character and does not just halt the
        // automatic run.
        Assert.InRange((stage.Me.GetLocalAttrVirtualPos() - place).Length, 0.7f, 3);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.S, 0, 0));
        // The switch was not touched, so the run resumes as soon as the key is released.
        stage.Until(() => IsRunningByItself);

        // So does whoever ends it in the midst of a run.
        PlayerInputController.Instance.FlagSkill(0, false);
        stage.Frames(3);
        Assert.False(IsRunningByItself);
    }
}
