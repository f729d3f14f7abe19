/*
 * Takes riders through calling, riding, sharing and leaving a mount, by keys, scripts and server
 * calls, and checks what the client shows of it. Stag and Bird are models that belong to their
 * rider, found through Mount, and he stays in the default state on them. StagForTwo is an entity
 * in the scene, found by the rider's ride uuid, with one who controls it and room for a passenger.
 * Tests wait for a ride stage, an actor state or a parent of the model before they act, because
 * client and server reach these at different moments.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Sonvex;
using VeltEngine;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Rides;

/// <summary>On the back of a mount that comes when it is called.</summary>
[Collection(nameof(RunningGame))]
public sealed class MountTests : Meadow
{
    const int SitUp = 301, Wave = 1, PickUp = 2, DarkCamp = 1, Search = 1002, Village = 11;

    static readonly server::VexorServer.World.Place Pier = new(651, 20.8f, 372, 70);

    static EAnimBase Shown(ZModel? model) => model!.GetHighestAnimBase()!.states[0];

    [Theory]
    [InlineData(Stag)]
    [InlineData(Bird)]
    public void A_mount_is_called_ridden_and_left(int kind)
    {
        // Taken before the call, because riding changes both and they must be back at the end.
        var (height, radius) = (Me.Model!.GetAttrLogicHeight(), Me.Model!.GetAttrGoRadius());
        var ears = new Ears();
        // Listens on every frame, so that a short sound between two checks isn't missed.
        world.OnFrame = () => ears.Listen(Me);
        Call(kind);
        var (ground, top) = (Walker.Place.Y, 0f);
        world.Until(() =>
        {
            // Keeps the highest point above the ground he called from until he sits, so the range
            // below judges the leap as well as the seat.
            top = Math.Max(top, Me.GetAttrGoPosition().Y - ground);
            return Me.GetRideStage() == ERideStage.ERiding;
        }, 5);
        Assert.InRange(top, 1.4f, 1.8f);
        Assert.Contains("Player_Saddle", ears.Take());
        Assert.True(Me.Model!.HasParent());
        walker.Pass(0.5f);
        Assert.Equal((EAnimBase.ERideIdle, EAnimBase.ERideIdle), (Shown(Me.Model), Shown(Mount)));

        var start = Walker.Place;
        Walker.Hold(KeyCode.W, true);
        walker.Pass(2);
        // Rider and mount are compared as a pair, so one that lags behind in another animation
        // fails the test.
        Assert.Equal((EAnimBase.ERideRun, EAnimBase.ERideRun), (Shown(Me.Model), Shown(Mount)));
        Assert.InRange((Walker.Place - start).Length, 10, 17);
        walker.Tap(KeyCode.Space);
        Assert.Equal((EActorState.ActorStateJump, EAnimBase.ERideJump), (Walker.State, Shown(Mount)));
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 3);
        Walker.Hold(KeyCode.W, false);
        walker.Pass(1);
        // With W let go the mount has to come to rest under him, not just slow down.
        Assert.Equal((EMoveType.MoveIdle, EAnimBase.ERideIdle), (Me.GetLocalAttrVirtualMoveType(), Shown(Mount)));

        GetOff();
        // After he leaves, the model is no longer his mount but waits to be returned. Seeing its
        // dissolution pass 0.3 shows that it fades instead of vanishing at once.
        world.Until(() => ZModelManager.Instance.TryGetDelayReturnModel(Me, ESummonModelType.ERide, out var leaving) && leaving.PureComponents.Get<ModelDissolutionComponent>().Value > 0.3f, 1);
        // On this kind of mount the state is the default one even while he rides, so IsRiding has
        // to be asked too.
        world.Until(() => Me is { IsRiding: false } && Walker.State == EActorState.ActorStateDefault, 3);
        Assert.Null(Mount);
        Assert.False(Me.Model!.HasParent());
        // The same two values as before the call, compared exactly.
        Assert.Equal((height, radius), (Me.Model!.GetAttrLogicHeight(), Me.Model!.GetAttrGoRadius()));

        // After a jump he stands, as he did before he rode.
        walker.Tap(KeyCode.Space);
        world.Until(() => Walker.State == EActorState.ActorStateJump, 3);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 5);
        walker.Pass(2);
        Assert.Equal(EAnimBase.EIdle, Me.Model!.AnimComp!.ControllerState.baseStateEnum);
    }

    [Fact]
    public void Its_spot_stays_on_the_ground_when_it_jumps()
    {
        Call(Stag);
        world.Until(() => Me.GetRideStage() == ERideStage.ERiding, 5);
        walker.Pass(0.5f);
        var ground = Walker.Place;
        Walker.Hold(KeyCode.Space, true);
        // No direction is held, so he goes straight up and the spot should stay where he stood.
        world.Until(() => Walker.Place.Y > ground.Y + 0.8f, 2);
        Walker.Hold(KeyCode.Space, false);
        // Culled transforms are passed over, so a hidden shadow can't satisfy the check. With the
        // mount at least 0.8 up, one within 0.1 of the old ground can't be hanging on its body.
        Assert.Contains(VeltObject.FindAll<Transform>(), one => one.Name.StartsWith("shadow") && one.Scenode.Layer != ZLayerUtils.LAYER_CULL && (one.Position - ground).Length < 0.1f);
    }

    /// <summary>
    /// Stag is caught when he sits firmly, StagForTwo while he is still on his way up but already
    /// tied to it.
    /// </summary>
    [Theory]
    [InlineData(Stag, ERideStage.ERiding)]
    [InlineData(StagForTwo, ERideStage.ERideUp)]
    public void Who_travels_on_a_mount_arrives_on_foot(int kind, ERideStage stage)
    {
        Call(kind);
        world.Until(() => Me.GetRideStage() == stage && Me.Model!.HasParent(), 5);
        var there = Middle with { X = Middle.X + 100 };
        player.Teleport(there);
        // The place may be seen before all of it is there.
        world.StepUntil(() => StageMgr.Instance.SwitchStage == ESwitchState.ESwitching);
        // Looked at as soon as the switch begins: he must already be off the mount at X = 400 +
        // 100 = 500. Rounding forgives less than half a unit.
        Assert.Equal((there.X, false), (MathF.Round(Me.GetTransPosition().X), Me.IsRiding));
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning);
        // No model may wait to be returned either, so the mount doesn't fade out beside him at the
        // new place.
        Assert.Equal((EActorState.ActorStateDefault, false, false), (Walker.State, Me.IsRiding, ZModelManager.Instance.TryGetDelayReturnModel(Me, ESummonModelType.ERide, out _)));
        var ground = Walker.Place.Y;
        walker.Pass(0.3f);
        // The height read on arrival must hold, which fails if he was set down above the ground
        // and drops.
        Assert.Equal(ground, Walker.Place.Y, 0.05f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_through_the_arch_sees_the_bay_over_his_shoulder(bool rides)
    {
        const int bay = 103;
        // -38 looks at the arch: from (640, 365) to (629, 379) it is -11 in X and 14 in Z.
        GoTo(new(640, 21, 365, -38));
        if (rides)
        {
            Call(Stag);
            world.Until(() => Me.GetRideStage() == ERideStage.ERiding, 5);
        }
        walker.GoTo(629, 379);
        world.StepUntil(() => SceneMgr.Instance.SceneId == bay && !SceneSwitchController.Instance.IsRunning);
        walker.Pass(1.5f);
        var (camera, facing) = (Camera.Main!.Transform, Me.GetLocalAttrVirtualRot().EulerAngles.Y);
        // DeltaAngle takes the short way round, so 358 and 2 are 4 apart and not 356.
        Assert.InRange(MathF.Abs(Mathf.DeltaAngle(camera.EulerAngles.Y, facing)), 0, 5);
        Assert.InRange((camera.Position - Walker.Place).Length, 4, 7);
    }

    [Fact]
    public void What_takes_both_hands_waits_until_the_rider_gets_off()
    {
        var lantern = EntityUuid.OfEntity(EEntityType.EntCollection, 1);
        (player.Data.QuestList ??= new()).QuestMap[DarkCamp] = new() { Id = DarkCamp, StepId = Search, StepStatus = Peer.EQuestStepStatus.QuestStepGoing, TargetNum = { [0] = 0 }, TargetMaxNum = { [0] = 3 } };
        // He comes here only after the quest step is in his data with 0 of 3 found, so nothing has
        // to be played up to that point.
        GoTo(new(898, 34, 730, 0));
        Call(Stag);
        world.Until(() => Me.GetRideStage() == ERideStage.ERiding, 5);
        // The choice can be on show while input is still ignored, and a tap would then be lost.
        // Both are awaited.
        world.StepUntil(() => ZInteractionMgr.Instance.CheckInteractionUI(lantern, PickUp) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        walker.Tap(KeyCode.F);
        // As long as the tips are closed or not ready the script gives an empty text, so the wait
        // simply goes on.
        world.Until(() => Scripts.Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''") == "Get off first: press H.");
        // The refused key must change nothing: he has not begun to pick up and has not been thrown
        // off.
        Assert.Equal((EActorState.ActorStateDefault, true), (Walker.State, Me.IsRiding));

        GetOff();
        world.Until(() => Me is { IsRiding: false } && Walker.State == EActorState.ActorStateDefault, 3);
        world.StepUntil(() => ZInteractionMgr.Instance.CheckInteractionUI(lantern, PickUp) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        walker.Tap(KeyCode.F);
        // The same key on the same lantern now works, which shows that only the mount stood in the
        // way.
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(lantern) == null);
    }

    [Fact]
    public void Who_speaks_with_somebody_gets_off_first()
    {
        var elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);
        GoTo(new(402, 47.8f, 443, 0));
        Call(Stag);
        world.Until(() => Me.GetRideStage() == ERideStage.ERiding, 5);
        var place = ZEntityMgr.Instance.GetEntity(elder)!.GetLocalAttrVirtualPos();
        // He rides up to the elder, since nothing has taken him off the mount yet.
        walker.GoTo(place.X, place.Z);
        world.StepUntil(() => ZInteractionMgr.Instance.CheckInteractionUI(elder, 1) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        walker.Tap(KeyCode.F);
        world.Until(() => Scripts.Eval<bool>("return Z.UIMgr:IsActive('talk')"), 5);
        // He never pressed H, so it was the talk that took him off.
        Assert.False(Me.IsRiding);
        // The talk would otherwise run on in a singleton after the test.
        EPFlowManager.Instance.StopAllFlows();
    }

    [Theory]
    [InlineData(Stag)]
    [InlineData(StagForTwo)]
    public void Who_travels_from_the_saddle_arrives_on_foot(int kind)
    {
        GoTo(new(402, 47.8f, 443, 0));
        // The village must be known to the player before he can travel there, so he visits it
        // first and then goes to the pier.
        world.Until(() => player.Knows(Village));
        GoTo(Pier);
        Call(kind);
        world.Until(() => Me.GetRideStage() == ERideStage.ERiding, 5);
        LuaAsyncBridge.ClientReqSwitchSceneByTransfer(player.Scene.Id, Village);
        world.Until(() => StageMgr.Instance.SwitchStage == ESwitchState.ESwitching, 5);
        // The pier is at X = 651 and the village below 410, so this tells the two places apart. He
        // has to be there and off the mount while the switch still runs.
        Assert.Equal((true, false), (Me.GetTransPosition().X < Middle.X + 10, Me.IsRiding));
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.Pass(1.5f);
        // Client and server must agree on where he has arrived.
        Assert.Equal((true, true), (Walker.Place.X < Middle.X + 10, player.Place.X < Middle.X + 10));
    }

    [Fact]
    public void A_photo_shows_the_rider_on_a_copy_of_his_mount()
    {
        Call(Stag);
        world.Until(() => Me.GetRideStage() == ERideStage.ERiding, 5);
        var (players, models) = (ZAnimActionPlayMgr.Instance, ZModelManager.Instance);
        var copy = players.CloneModelForPhoto(Me)!;
        // The copy gets a parent only when it sits on its mount, and until then there is no second
        // mount to ask for.
        world.StepUntil(() => copy.HasParent());
        var mount = copy.GetAttrInPhotoRideModelUuid();
        // A different uuid proves that the photo doesn't borrow the mount he rides.
        Assert.NotEqual(Mount!.ModelUuid, mount);
        Assert.True(models.IsExistModel(mount));
        players.RecyclePhotoModel(copy);
        // Giving back the copy takes its mount along, while the real rider stays in the saddle.
        Assert.False(models.IsExistModel(mount));
        Assert.True(Me.Model!.HasParent());
    }

    [Fact]
    public void Two_ride_together_and_who_is_left_takes_the_reins()
    {
        var other = Meet();
        var friend = ZEntityMgr.Instance.GetEntity(other.Uuid)!;
        Call(StagForTwo);
        world.Until(() => Walker.State == EActorState.ActorStateRideControl && Me.Model!.HasParent());
        var stag = ZEntityMgr.Instance.GetEntity(Me.GetAttrRideUuid())!;
        // Whoever calls the mount holds the reins until he leaves.
        Assert.Equal(Me.Uuid, stag.GetVehicleController());

        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.SitUp(player.Uuid));
        world.Until(() => friend.GetRideStage() == ERideStage.ERiding && friend.Model!.HasParent());
        // A passenger is in ActorStateRide, the one with the reins in ActorStateRideControl.
        Assert.Equal(EActorState.ActorStateRide, friend.StateMachine.CurrentState);

        // Both live as fast as what carries them.
        stag.SetAttrAnimResFactor(0.5f);
        walker.Pass(0.2f);
        Assert.Equal((0.5f, 0.5f), (Me.Model!.AnimComp!.Speed, friend.Model!.AnimComp!.Speed));
        // Back to normal speed before the way is measured.
        stag.SetAttrAnimResFactor(1);

        var start = stag.GetLocalAttrVirtualPos();
        Walker.Hold(KeyCode.W, true);
        walker.Pass(2);
        Walker.Hold(KeyCode.W, false);
        walker.Pass(1);
        var end = stag.GetLocalAttrVirtualPos();
        Assert.InRange((end - start).Length, 8, 20);
        // Both have to be within 1.5 of where the mount stopped, so neither was left behind on the
        // 8 to 20 it ran.
        Assert.InRange((Me.GetAttrGoPosition() - end).Length, 0, 1.5f);
        Assert.InRange((friend.GetAttrGoPosition() - end).Length, 0, 1.5f);

        GetOff();
        world.Until(() => !Me.IsRiding && Walker.State == EActorState.ActorStateDefault, 3);
        // The reins pass on in two places, in the mount's controller and in the friend's own
        // state, and both are awaited.
        world.Until(() => stag.GetVehicleController() == other.Uuid && friend.StateMachine.CurrentState == EActorState.ActorStateRideControl, 3);
        Assert.True(friend.Model!.HasParent());
        Assert.True(other.GetOff());
        // With its last rider gone, the mount for two leaves the scene.
        world.Until(() => ZEntityMgr.Instance.GetEntity(stag.Uuid) == null && !friend.IsRiding, 3);
        Assert.False(friend.Model!.HasParent());
    }

    [Fact]
    public void A_camp_fire_is_heard_by_who_turns_round_at_its_border_and_by_who_gets_off_beside_it()
    {
        const float x = 341, z = 437, border = 20;
        var fire = VeltObject.FindAll<AmbientEmitter>().MinBy(one => (one.Transform.Position - new Vector3(x, 53, z)).Length)!.Scenode;
        // He starts at 341 + 20 - 3 = 358, which is 3 inside the border.
        GoTo(new(x + border - 3, 54, z, 90));
        walker.Pass(1);
        Assert.True(IsHeard());
        // Goes out to 364 and straight back to 358, so the sound has to start again after it was
        // left.
        walker.GoTo(x + border + 3, z);
        walker.GoTo(x + border - 3, z);
        walker.Pass(1);
        Assert.True(IsHeard());

        // The other one stays on the mount when the player gets off, so it isn't taken away and he
        // really stands beside it.
        var other = Meet();
        other.Teleport(player.Place);
        Call(StagForTwo);
        world.Until(() => Walker.State == EActorState.ActorStateRideControl && Me.Model!.HasParent());
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.SitUp(player.Uuid));
        world.Until(() => ZEntityMgr.Instance.GetEntity(other.Uuid)!.GetRideStage() == ERideStage.ERiding);
        walker.Pass(1);
        Assert.True(IsHeard());
        GetOff();
        world.Until(() => !Me.IsRiding && Walker.State == EActorState.ActorStateDefault, 3);
        walker.Pass(1);
        Assert.True(IsHeard());

        bool IsHeard()
        {
            // Goes in as the room in the array and comes back as the number found. Success alone
            // may mean that nothing plays, so the count is checked too.
            var count = 1u;
            return SoundEngine.GetPlayingIds(fire, ref count, new uint[1]) == Result.Success && count > 0;
        }
    }

    [Fact]
    public void Who_runs_on_jumps_back_onto_the_mount_for_two_that_waits_for_him()
    {
        Walker.Hold(KeyCode.W, true);
        walker.Pass(0.5f);
        // A script calls the mount because the list would need keys, and W has to stay down.
        Scripts.Run($"require('play.mounts').Call({StagForTwo})");
        ZEntity? stag = null;
        world.Until(() => (stag = ZEntityMgr.Instance.EntityDict.Values.FirstOrDefault(one => one.EntType == EEntityType.EntVehicle)) is { Model.Loaded: true });
        var (isGone, sitsDown, farthest) = (false, false, 0f);
        world.Until(() =>
        {
            // Collected with |= over the whole wait, so a single frame in which the mount is gone
            // or he sits in the air is enough to fail.
            isGone |= stag!.Model!.IsCulled;
            sitsDown |= !Me.IsRiding && Shown(Me.Model) == EAnimBase.ERideIdle;
            farthest = Math.Max(farthest, (Me.GetAttrGoPosition() - stag.GetAttrGoPosition()).Length);
            return Me.Model!.HasParent();
        }, 3);
        Walker.Hold(KeyCode.W, false);
        Assert.Equal((false, false), (isGone, sitsDown));
        // At least 1 shows that he was really apart from the mount, and 2.5 at most that it didn't
        // stay far behind.
        Assert.InRange(farthest, 1, 2.5f);
    }

    /// <summary>That he ran is heard only after his call.</summary>
    [Fact]
    public void Somebody_else_comes_down_where_he_is_by_then_and_his_mount_with_him()
    {
        const int ahead = 3;
        var other = Meet();
        var friend = ZEntityMgr.Instance.GetEntity(other.Uuid)!;
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.GetOn(Stag));
        world.Until(() => friend.GetRideStage() == ERideStage.ERideUp && friend.GetRideModel() != null);
        // The end lies 3 further along X than where he was when he called. The first place is read
        // before he is moved, so that the first step counts too.
        var (last, longest, end) = (friend.GetRideModel()!.GetAttrGoPosition(), 0f, other.Place.X + ahead);
        Ride(other, new(end, other.Place.Y, other.Place.Z), 90);
        world.Until(() =>
        {
            // Both values of the tuple are worked out before either is assigned, so last is still
            // the place of the frame before.
            var place = friend.GetRideModel()!.GetAttrGoPosition();
            (last, longest) = (place, MathF.Max(longest, (place - last).Length));
            return friend.Model!.HasParent();
        }, 3);
        Assert.Equal(end, last.X, 0.1f);
        // The way of 3 must be spread over many frames; a jump to the end would show up as one
        // step of about 3.
        Assert.InRange(longest, 0, 0.3f);
    }

    /// <summary>Out of sight he is led on only now and then, so he still has his mount when he is seen again.</summary>
    [Fact]
    public void Who_gets_off_unseen_does_not_hang_on_his_mount_afterwards()
    {
        var other = Meet();
        var friend = ZEntityMgr.Instance.GetEntity(other.Uuid)!;
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.GetOn(Stag));
        world.Until(() => friend.GetRideStage() == ERideStage.ERiding && friend.Model!.HasParent());
        ZEntityHelper.SetModelVisible(friend, false, EVisibleSource.ETalk);
        // Hiding takes effect only when the model is unloaded, and he must get off after that.
        world.Until(() => !friend.Model!.Loaded);
        Assert.True(other.GetOff());
        world.Until(() => friend.GetRideStage() == ERideStage.ERideDown);
        // Shown again while he is still getting down, the moment at which an old tie to the mount
        // could be taken up again.
        ZEntityHelper.SetModelVisible(friend, true, EVisibleSource.ETalk);
        world.Until(() => friend is { IsRiding: false, Model.Loaded: true });
        Assert.False(friend.Model!.HasParent());
    }

    [Fact]
    public void Whose_mount_is_seen_late_does_not_fall_through_it()
    {
        Call(StagForTwo);
        // There is nothing to hide before the mount has a model, so this comes first.
        world.Until(() => ZEntityMgr.Instance.GetEntity(Me.GetAttrRideUuid()) is { Model: not null });
        var stag = ZEntityMgr.Instance.GetEntity(Me.GetAttrRideUuid())!;
        ZEntityHelper.SetModelVisible(stag, false, EVisibleSource.ETalk);
        world.Until(() => Me.GetRideStage() == ERideStage.ERiding, 5);
        // The mount is shown only after he counts as riding, so he has to be tied to it late.
        ZEntityHelper.SetModelVisible(stag, true, EVisibleSource.ETalk);
        world.Until(() => Me.Model!.HasParent());
        walker.Pass(0.1f);
        // Measured from the mount's logical place, which doesn't depend on when its model was
        // shown.
        Assert.InRange((Me.GetAttrGoPosition() - stag.GetLocalAttrVirtualPos()).Length, 0, 1.5f);
        // Only the mount carries him.
        Assert.False(Me.MoveModuleComp!.IsGOAsked);
    }

    [Fact]
    public void One_sits_up_behind_somebody_and_rides_on_when_he_leaves()
    {
        var other = Meet();
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.GetOn(StagForTwo));
        // The choice to sit up appears at the other rider, not at the mount.
        world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(other.Uuid, SitUp), 5);
        walker.Tap(KeyCode.F);
        world.Until(() => Walker.State == EActorState.ActorStateRide && Me.Model!.HasParent());
        var stag = ZEntityMgr.Instance.GetEntity(Me.GetAttrRideUuid())!;
        var start = stag.GetLocalAttrVirtualPos();
        Walker.Hold(KeyCode.W, true);
        walker.Pass(1);
        // A passenger's keys don't move the mount, even after a whole second of W.
        Assert.InRange((stag.GetLocalAttrVirtualPos() - start).Length, 0, 0.1f);
        Assert.True(other.GetOff());
        world.Until(() => Walker.State == EActorState.ActorStateRideControl, 3);
        // Let go and pressed afresh after he has the reins, so that the ride starts from a new key
        // press.
        Walker.Hold(KeyCode.W, false);
        walker.Pass(0.2f);
        Walker.Hold(KeyCode.W, true);
        walker.Pass(1);
        Walker.Hold(KeyCode.W, false);
        // The mount had not moved while he was a passenger, so the way from the old start is the
        // one he rode himself.
        Assert.InRange((stag.GetLocalAttrVirtualPos() - start).Length, 3, 10);
        GetOff();
        world.Until(() => !Me.IsRiding && Walker.State == EActorState.ActorStateDefault, 3);
        Assert.False(Me.Model!.HasParent());
    }

    [Fact]
    public void Who_acts_on_his_seat_is_carried_on_and_sits_again()
    {
        Call(StagForTwo);
        world.Until(() => Walker.State == EActorState.ActorStateRideControl && Me.Model!.HasParent());
        Me.Model!.SetAttrActionInfo(Wave, syncServer: true);
        // Client and server both have to be in the action before he rides on, or the return
        // checked below would prove nothing.
        world.Until(() => Walker.State == EActorState.ActorStateAction && player.State == Peer.EActorState.ActorStateAction, 1);
        walker.Pass(0.3f);
        var stag = ZEntityMgr.Instance.GetEntity(Me.GetAttrRideUuid())!;
        var start = stag.GetLocalAttrVirtualPos();
        Walker.Hold(KeyCode.W, true);
        walker.Pass(1);
        Walker.Hold(KeyCode.W, false);
        // Nobody asked for this state again: he has to be back in it by himself after riding on.
        Assert.Equal(EActorState.ActorStateRideControl, Walker.State);
        Assert.InRange((stag.GetLocalAttrVirtualPos() - start).Length, 3, 12);
        // The player's own place has to follow the mount, which it wouldn't if he had been left
        // behind when he waved.
        Assert.InRange((Walker.Place - stag.GetLocalAttrVirtualPos()).Length, 0, 1.5f);
        Assert.Equal(Peer.EActorState.ActorStateRideControl, player.State);
        GetOff();
        world.Until(() => !Me.IsRiding && Walker.State == EActorState.ActorStateDefault, 3);
    }

    [Fact]
    public void Who_waves_from_his_own_mount_rides_on_and_can_get_off()
    {
        Call(Stag);
        world.Until(() => Me.GetRideStage() == ERideStage.ERiding, 5);
        Greet();
        var start = Walker.Place;
        Walker.Hold(KeyCode.W, true);
        // Waits for a way of 5 instead of a time, so the test fails if the wave holds the mount
        // back for more than 3.
        world.Until(() => (Walker.Place - start).Length > 5, 3);
        Walker.Hold(KeyCode.W, false);
        walker.Pass(0.5f);
        Assert.Equal((ERideStage.ERiding, EActorState.ActorStateDefault), (Me.GetRideStage(), Walker.State));
        // A second wave is still fresh when he gets off, so leaving must work out of an action
        // too.
        Greet();
        GetOff();
        world.Until(() => !Me.IsRiding && Walker.State == EActorState.ActorStateDefault, 3);

        void Greet()
        {
            Me.Model!.SetAttrActionInfo(Wave, syncServer: true);
            world.Until(() => Walker.State == EActorState.ActorStateAction && player.State == Peer.EActorState.ActorStateAction, 1);
            walker.Pass(0.3f);
            // The wave changes his state, but the stage of the ride has to stay as it is.
            Assert.Equal(ERideStage.ERiding, Me.GetRideStage());
        }
    }

    [Fact]
    public void A_mount_whose_driver_has_lost_the_connection_stands_and_lets_others_off()
    {
        var other = Meet();
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.GetOn(StagForTwo));
        walker.Pass(0.5f);
        Assert.Equal(Peer.EErrorCode.ErrSuccess, player.SitUp(other.Uuid));
        // SitUp was called on the server, and a client that hasn't asked leaves its player on his
        // feet. So the request is marked here by hand.
        ZStatusSwitchMgr.Instance.SetStateActive(EStatusSwitch.RideRequest, true);
        world.Until(() => Walker.State == EActorState.ActorStateRide && Me.Model!.HasParent());
        var stag = ZEntityMgr.Instance.GetEntity(Me.GetAttrRideUuid())!;
        Drive(1);
        world.Until(() => stag.GetLocalAttrVirtualMoveType() == EMoveType.MoveRun, 1);
        var link = other.Session!.Link!;
        // The link is kept in a variable, because the same one is attached again further down.
        other.Session.Detach(link);
        // No message tells the mount to stop; the loss of the driver's connection has to be
        // enough.
        world.Until(() => stag.GetLocalAttrVirtualMoveType() == EMoveType.MoveIdle, 1);
        var place = stag.GetLocalAttrVirtualPos();
        walker.Pass(1);
        Assert.InRange((stag.GetLocalAttrVirtualPos() - place).Length, 0, 0.1f);

        other.Session.Attach(link, 0);
        Drive(3);
        // Moves again after the driver is back, so the standstill came from the lost connection
        // alone.
        world.Until(() => (stag.GetLocalAttrVirtualPos() - place).Length > 1, 1);
        other.Session.Detach(link);
        // The driver is away once more, and the passenger must be able to leave without him.
        GetOff();
        world.Until(() => !Me.IsRiding && Walker.State == EActorState.ActorStateDefault, 3);

        // Meet puts him at X = 402, so way 1 reports 403 on the way to 405, and way 3 reports 405
        // on the way to 407.
        void Drive(float way) => other.Control(new()
        {
            Type = (int)Peer.EUserControlType.EuserControlVehicleMove, SecondaryType = (int)EMoveType.MoveRun,
            CurPos = new() { X = Middle.X + 2 + way, Y = 48, Z = Middle.Z, Dir = 90 }, DestPos = new() { X = Middle.X + 4 + way, Y = 48, Z = Middle.Z, Dir = 90 },
        });
    }
}
