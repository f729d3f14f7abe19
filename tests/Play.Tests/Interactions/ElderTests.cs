/*
 * Follows one talk with a village NPC from the button to the end of its flow, on the client and in
 * the account's state on the server. The constructor brings the player near him and waits until he
 * can be interacted with; each test then chooses its distance with StandAt and reads the button
 * through IsOffered. A press of the key leads to the flow Wish, during which player and elder are
 * both in the interaction state; stopping the flow must free them both. Other tests fire the talk
 * events directly, watch the camera, or set a second NPC beside him.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Interaction.Action;
using Orvex.ZInput;
using VeltEngine;
using Weftwright.Logic;
using Zproto;

namespace Play.Tests.Interactions;

/// <summary>The village's elder: his button comes and goes with the player, and starts his talk.</summary>
[Collection(nameof(RunningGame))]
public sealed class ElderTests : IDisposable
{
    const int Talk = 1, Wish = 101, Frames = 10;

    static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);

    readonly Stage stage = new Stage(withServer: true).Player();

    /// <summary>
    /// The order matters: StandAt measures from the elder, so the player is first sent to a fixed
    /// place near him and the elder awaited. At 4 he is still out of reach, so no test starts with
    /// the button showing.
    /// </summary>
    public ElderTests()
    {
        stage.Account!.Teleport(new(394, 48.2f, 440, 0));
        stage.Until(() => ZEntityMgr.Instance.GetEntity(elder) is { EntityState: EEntityState.ERunning });
        StandAt(4);
        stage.Until(() => Elder.GetInteractionDict() is { Count: 1 });
    }

    static bool IsOffered => ZInteractionMgr.Instance.CheckInteractionUI(elder, Talk);

    static ZEntity Elder => ZEntityMgr.Instance.GetEntity(elder)!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void His_button_comes_and_goes_with_the_player()
    {
        for (var i = 0; i < 3; i++)
        {
            // The button's reach ends between 2.4 and 2.7. Three rounds show that it comes back
            // after each loss, within ten frames.
            StandAt(2.4f);
            stage.Frames(Frames);
            Assert.True(IsOffered);
            StandAt(2.7f);
            stage.Frames(Frames);
            Assert.False(IsOffered);
        }
    }

    [Fact]
    public void The_key_no_longer_means_him_whom_the_player_has_just_passed()
    {
        StandAt(2.4f);
        stage.Until(() => IsOffered && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        // The player is put 3 away, beyond reach, without a frame in between, so the button still
        // counts as offered. Interact has to check the distance itself, take the button back and
        // begin nothing.
        stage.Me.MoveModuleComp!.MoveComp.SimpleMove(Elder.GetLocalAttrVirtualPos() + Vector3.Right * 3, false, false, 0);
        Assert.True(IsOffered);
        PlayerInputController.Instance.Interact();
        Assert.Equal((false, ECharInteractionState.ENone), (IsOffered, stage.Me.GetCharInteractionState()));
    }

    [Fact]
    public void The_key_begins_his_talk_and_afterwards_he_has_time_again()
    {
        StandAt(1.8f);
        stage.Until(() => IsOffered && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        PlayerInputController.Instance.Interact();
        stage.Until(() => EPFlowManager.Instance.IsRunning(Wish));
        Assert.Equal((false, EActorState.ActorStateInteraction, EActorState.ActorStateInteraction), (IsOffered, stage.Me.StateMachine.CurrentState, Elder.StateMachine.CurrentState));
        Assert.Equal(server::Zproto.EActorState.ActorStateInteraction, stage.Account!.State);

        // Others who leave him do not turn him away.
        var turn = ((InteractionStageData)stage.Me.GetInteractionStageDataList()![0]).ActionDataList[^1];
        // Ends the turning action through a fresh object while the player's own talk goes on. The
        // last action of the first stage must be the turn, as its data is handed over here. The
        // elder would go to Recover if any end of that action counted as the end of his talk.
        new InteractionActionRotateToTargetAndWait().InteractionEnd(turn, stage.Me.GetCharInteractingTemplate()!, Elder);
        Assert.NotEqual(ENpcBehaviour.Recover, Elder.GetComponent<ZStateNpcInteractComp>()!.BehaviourState);

        // Stopping the flow is what ends the talk; the player's interaction state follows some
        // frames later, so it is awaited.
        EPFlowFromLuaBridge.StopFlow(Wish);
        stage.Until(() => stage.Me.GetCharInteractionState() == ECharInteractionState.ENone);
        Assert.Equal((0L, EActorState.ActorStateDefault), (ZNpcBehaviourMgr.Instance.CurInteractiveId, stage.Me.StateMachine.CurrentState));
        // One press too many at the end begins nothing.
        for (var i = 0; i < Frames; i++)
        {
            // Presses once in each of ten successive frames, so a press that falls into the time
            // just after the talk is caught too.
            stage.Frames(1);
            PlayerInputController.Instance.Interact();
            Assert.Equal(ECharInteractionState.ENone, stage.Me.GetCharInteractionState());
        }
        stage.Until(() => IsOffered && Elder.StateMachine.CurrentState == EActorState.ActorStateDefault);
        Assert.Equal(server::Zproto.EActorState.ActorStateDefault, stage.Account.State);
    }

    [Fact]
    public void Who_speaks_to_him_again_at_once_sees_his_face()
    {
        var (talk, facing) = (Elder.GetComponent<ZStateNpcInteractComp>()!, Elder.GetLocalAttrVirtualRot());
        // The events below are fired without a frame between them, so the second talk begins while
        // he is still in Recover.
        ZNpcBehaviourMgr.Instance.SwitchNpcState(Elder);
        Elder.FireEvent(EEventLocalType.NpcBeginTalk, stage.Me.Uuid);
        var toPlayer = Elder.GetLocalAttrVirtualRot();
        Elder.FireEvent(EEventLocalType.NpcEndTalk);
        // His rotation attribute is back at the old facing as soon as the talk ends, though his
        // behaviour is still Recover.
        Assert.Equal((ENpcBehaviour.Recover, facing), (talk.BehaviourState, Elder.GetLocalAttrVirtualRot()));
        Elder.FireEvent(EEventLocalType.NpcBeginTalk, stage.Me.Uuid);
        // LastRot must hold the facing from before the first talk; had it taken the one towards
        // the player, he would not turn back afterwards.
        Assert.Equal((ENpcBehaviour.BeforeTalk, toPlayer, facing), (talk.BehaviourState, Elder.GetLocalAttrVirtualRot(), talk.LastRot));
    }

    /// <summary>Over the player's shoulder, whichever side he comes from and wherever he looked before.</summary>
    [Theory]
    [InlineData(1.8f), InlineData(-1.8f)]
    public void The_picture_of_a_talk_shows_who_speaks(float distance)
    {
        StandAt(distance);
        stage.Until(() => Elder.Model is { Loaded: true });
        // The end of the journey there may take the first press.
        stage.Until(() =>
        {
            // Tries again on each check until the flow runs; asking for ENone keeps a further
            // press from falling into a talk that has already begun.
            if (IsOffered && stage.Me.GetCharInteractionState() == ECharInteractionState.ENone)
                PlayerInputController.Instance.Interact();
            return EPFlowManager.Instance.IsRunning(Wish);
        });
        // His hands take part.
        var (hand, low, high, isShown) = (default(BoneTransformBinder), float.MaxValue, float.MinValue, false);
        // The binder is filled through ref and follows the hand until Unbind below.
        Assert.True(Elder.Model!.ModelGoComp!.TryBindTransform("ap_r_weapon01_point", ref hand));
        // Both conditions gather over the frames and need not be met in the same one. The low and
        // high start at the extremes, so the first frame makes them equal; a hand seen at 1.0 and
        // later at 1.25 has moved 0.25, which is enough.
        stage.Until(() =>
        {
            (low, high) = (Math.Min(low, hand.Position.Y), Math.Max(high, hand.Position.Y));
            // A dot product below -0.8 means that the camera looks against his forward direction,
            // within about 37 degrees, so his face is seen and not his back.
            isShown |= IsSeen(Elder) && IsSeen(stage.Me) && Vector3.Dot(Camera.Main!.Transform.Forward, Elder.Model!.GetAttrGoRotation() * Vector3.Forward) < -0.8f;
            return isShown && high - low > 0.2f;
        });
        hand.Unbind();
        EPFlowFromLuaBridge.StopFlow(Wish);
        stage.Until(() => stage.Me.GetCharInteractionState() == ECharInteractionState.ENone);

        // The head must lie in front of the camera (Z above 0), in the middle half of the width
        // and above 40 percent of the height: on a 1000 by 500 screen, X from 250 to 750 and Y
        // from 200 to 500.
        static bool IsSeen(ZEntity speaker) =>
            Camera.Main!.WorldToScreen(speaker.Model!.GetLookAtPosition()) is { Z: > 0 } place && place.X > 0.25f * Screen.Width && place.X < 0.75f * Screen.Width && place.Y > 0.4f * Screen.Height && place.Y < Screen.Height;
    }

    [Fact]
    public void Of_two_only_the_nearer_one_has_a_button()
    {
        var other = ZEntityMgr.Instance.GetEntity(EntityUuid.OfEntity(EEntityType.EntNpc, 6, isClient: true))!;
        other.SetLocalAttrVirtualPos(Elder.GetLocalAttrVirtualPos() + Vector3.Right * 3);
        other.PureComponents.Get<AttrObjShowStateComponent>().LogicStateEnum = EObjStateEnum.EObjStateInteractive;
        // The second NPC gets by hand what the button needs here: the interactive show state, a
        // valid component and a template under the same id, Talk.
        using (var writer = AttrComponentUtil.GetWriter<InteractionComponent>(other))
        {
            writer.Value.IsValid = true;
            writer.Value.AddInteractionTemplate(Talk, ZInteractionMgr.Instance.CreateTemplate(other, new(Talk, 0, 0)));
        }
        // They stand 3 apart, so the middle is at 1.5: at 1.2 from the elder the other is 1.8
        // away, and the reverse. The way back to 1.2 shows that the button returns.
        foreach (var distance in (float[])[1.2f, 1.8f, 1.2f])
        {
            StandAt(distance);
            stage.Frames(2 * Frames);
            // The distance stands on both sides only so that a failure names it.
            Assert.Equal((distance, distance < 1.5f, distance > 1.5f), (distance, IsOffered, ZInteractionMgr.Instance.CheckInteractionUI(other.Uuid, Talk)));
        }
    }

    /// <summary>So far from him.</summary>
    void StandAt(float distance)
    {
        // Here the height counts too, so place must be the point on the ground that was found, not
        // the one level with the elder.
        var place = Elder.GetLocalAttrVirtualPos() + Vector3.Right * distance;
        ZPhysics.TryGetGroundStickPoint(place, out place, true);
        stage.Account!.Teleport(new(place.X, place.Y, place.Z, 0));
        stage.Until(() => (stage.Me.GetLocalAttrVirtualPos() - place).Length < 0.1f && stage.Me.StateMachine.CurrentState == EActorState.ActorStateDefault);
    }
}
