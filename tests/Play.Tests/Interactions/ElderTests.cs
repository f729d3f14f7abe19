using Orvex;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine;
using Zproto;

namespace Play.Tests.Interactions;

/// <summary>The village's elder: his button comes and goes with the player, and starts his talk.</summary>
[Collection(nameof(RunningGame))]
public sealed class ElderTests : IDisposable
{
    const int Talk = 1, Frames = 10;

    static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);

    readonly Stage stage = new Stage(withServer: true).Player();

    public void Dispose() => stage.Dispose();

    static bool IsOffered => ZInteractionMgr.Instance.CheckInteractionUI(elder, Talk);

    ZEntity Elder => ZEntityMgr.Instance.GetEntity(elder)!;

    /// <summary>So far from him, on the village's side.</summary>
    void StandAt(float distance)
    {
        var place = Elder.GetLocalAttrVirtualPos() + Vector3.Right * distance;
        ZPhysics.TryGetGroundStickPoint(place, out place, true);
        stage.Account!.Teleport(new(place.X, place.Y, place.Z, 0));
        stage.Until(() => (stage.Me.GetLocalAttrVirtualPos() - place).Length < 0.2f && stage.Me.StateMachine.CurrentState == EActorState.ActorStateDefault);
    }

    void GoToVillage()
    {
        stage.Account!.Teleport(new(394, 48.2f, 440, 0));
        stage.Until(() => ZEntityMgr.Instance.GetEntity(elder) is { EntityState: EEntityState.ERunning });
    }

    [Fact]
    public void His_button_comes_and_goes_with_the_player()
    {
        GoToVillage();
        for (var i = 0; i < 3; i++)
        {
            StandAt(2);
            stage.Frames(Frames);
            Assert.True(IsOffered);
            StandAt(3.2f);
            stage.Frames(Frames);
            Assert.False(IsOffered);
        }
    }

    [Fact]
    public void The_key_begins_his_talk_and_afterwards_he_has_time_again()
    {
        GoToVillage();
        StandAt(1.8f);
        stage.Until(() => IsOffered);
        PlayerInputController.Instance.Interact();
        stage.Until(() => stage.Me.GetCharInteractionState() == ECharInteractionState.EIng);
        Assert.False(IsOffered);
        stage.Until(() => ZNpcBehaviourMgr.Instance.CurInteractiveId == elder);
        ZNpcBehaviourMgr.Instance.EndTalk();
        stage.Until(() => stage.Me.GetCharInteractionState() == ECharInteractionState.ENone);
        Assert.Equal(EActorState.ActorStateDefault, stage.Me.StateMachine.CurrentState);
        stage.Until(() => IsOffered);
        Assert.Equal(EActorState.ActorStateDefault, Elder.StateMachine.CurrentState);
    }
}
