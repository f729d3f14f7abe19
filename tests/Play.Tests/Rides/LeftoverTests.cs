/*
 * Ends rides in awkward ways and checks that the rider is then as he was before. Traces gathers
 * his size, step offset, summoned mount, client buffs and active ride states into one tuple, which
 * is taken at the start and compared at the end within a time limit. The other tests skip the
 * client's request and set the ride on the server, where the player has to stay on his feet.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Rides;

/// <summary>However a ride ends, nothing of it stays behind.</summary>
[Collection(nameof(RunningGame))]
public sealed class LeftoverTests : Meadow
{
    /// <summary>
    /// Traces lists those of these that are active, so a state missing here would stay behind
    /// unnoticed.
    /// </summary>
    static readonly EStatusSwitch[] riding =
        [EStatusSwitch.RideLandStateDefault, EStatusSwitch.RideLandStateJump, EStatusSwitch.RideLandStateFall, EStatusSwitch.RideLandStatePassenger, EStatusSwitch.RideRequest];

    [Theory]
    [InlineData(Stag)]
    [InlineData(StagForTwo)]
    public void A_ride_can_be_broken_off_at_any_moment(int kind)
    {
        world.Frame = 0.02f;
        var before = Traces();
        // Four ways to end a ride times six delays: round % 4 picks the way and round / 4 the
        // delay. Round 13 is way 1, death, after 0.02 + 3 * 0.25 = 0.77.
        for (var round = 0; round < 24; round++)
        {
            Scripts.Run($"require('play.mounts').Call({kind})");
            walker.Pass(0.02f + round / 4 * 0.25f);
            switch (round % 4)
            {
                case 0:
                    Leave();
                    break;
                case 1:
                    player.Suffer(player, new(0, player.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
                    // Death is awaited on the client and the revival on the server, so the round
                    // goes on only after both have happened.
                    world.StepUntil(() => Walker.State == EActorState.ActorStateDead);
                    world.StepUntil(() => !player.IsDead);
                    break;
                case 2:
                    // What he has called may reach him only there.
                    var there = Middle with { X = Middle.X + round };
                    player.Teleport(there);
                    // The target moves with the round (402, 406 and so on up to 422), so an
                    // earlier arrival can't pass for this one. Height is left out of the distance.
                    world.StepUntil(() => !SceneSwitchController.Instance.IsRunning && new Vector2(Walker.Place.X - there.X, Walker.Place.Z - there.Z).Length < 1);
                    break;
                default:
                    Walker.Hold(KeyCode.W, true);
                    walker.Tap(KeyCode.Space);
                    // W is still down and Space was just tapped, so he leaves out of a running
                    // jump.
                    Leave();
                    Walker.Hold(KeyCode.W, false);
                    break;
            }
            // Who was too early is put on it yet.
            walker.Pass(0.6f);
            Leave();
            // Who is still on his way up can't leave yet.
            var frame = 0;
            world.StepUntil(() =>
            {
                // Asks again only on every hundredth check and only while he still rides, which
                // leaves a running dismount time to finish.
                if (++frame % 100 == 0 && Me.IsRiding)
                    Leave();
                return !Me.IsRiding && Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning;
            });
            walker.Pass(0.3f);
        }
        world.Until(() => before == Traces(), 3);
        // The mount for two is an entity in the server's scene, so that has to be free of vehicles
        // as well.
        Assert.DoesNotContain(player.Scene.Actors, actor => actor.Type == server::Zproto.EEntityType.EntVehicle);
    }

    /// <summary>When a line breaks between a call and its answer, nobody waits for that any more.</summary>
    [Theory]
    [InlineData(Stag)]
    [InlineData(StagForTwo)]
    public void Who_is_put_on_a_mount_unasked_stays_on_his_feet_and_can_call_one(int kind)
    {
        Assert.Equal(server::Zproto.EErrorCode.ErrSuccess, player.GetOn(kind));
        walker.Pass(1);
        Assert.Equal((false, EActorState.ActorStateDefault), (Me.IsRiding, Walker.State));
        Call(kind);
        world.Until(() => Me.IsRidingControl && Me.Model!.HasParent(), 3);
    }

    /// <summary>
    /// First a mount that doesn't exist, then a known mount with a seat it doesn't have.
    /// </summary>
    [Theory]
    [InlineData(999, 0)]
    [InlineData(Stag, 7)]
    public void Mounts_and_seats_that_nobody_knows_leave_the_player_on_his_feet(int kind, int seat)
    {
        var before = Traces();
        player.Set(server::Zproto.EAttrType.AttrIsForceRide, 1);
        player.Set(server::Zproto.EAttrType.AttrRideIndex, seat);
        // The id is set after the seat and cleared before it, so the seat is already there when
        // the id arrives.
        player.Set(server::Zproto.EAttrType.AttrRideId, kind);
        walker.Pass(2);
        Assert.False(Me.Model!.HasParent());
        player.Set(server::Zproto.EAttrType.AttrRideId, 0);
        player.Set(server::Zproto.EAttrType.AttrRideIndex, 0);
        walker.Pass(0.5f);
        var start = Walker.Place;
        Walker.Hold(KeyCode.W, true);
        walker.Pass(1);
        Walker.Hold(KeyCode.W, false);
        walker.Pass(0.5f);
        // Unknown values must not lock his legs: a second of W still carries him 2 to 6.
        Assert.InRange((Walker.Place - start).Length, 2, 6);
        world.Until(() => before == Traces(), 3);
    }

    static void Leave() => Scripts.Run("require('play.mounts').GetOff()");

    /// <summary>What mounts change about their riders.</summary>
    static (float, float, float, bool, string, string) Traces() => (Me.Model!.GetAttrLogicHeight(), Me.Model!.GetAttrGoRadius(), Me.CtrlComp!.CharCtrl!.StepOffset,
        ZModelManager.Instance.TryGetSummonModel(Me, ESummonModelType.ERide, out _), string.Join(",", Me.ClientBuffComp!.BuffList.Select(buff => buff.BuffId)), string.Join(",", riding.Where(ZStatusSwitchMgr.Instance.IsStateActive)));
}
