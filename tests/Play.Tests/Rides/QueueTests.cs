/*
 * Tests riders who join one queue, on the client and the server together. Three tests start from
 * MeetRider, which puts the player on one mount and somebody else on another. One side then hangs
 * on to the other, through the interaction key or a HangOn call, and the test waits until
 * ZMagneticQueueMgr or the member count attribute shows it. After that they check following,
 * closing a circle and changing the scene. The last test needs no riders: it feeds places to a
 * rented ZQueuePathItem and compares its lengths and points with sums done by hand.
 */
extern alias server;

using DAraz.Pool;
using Orvex;
using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Rides;

/// <summary>Riders who hang on to each other.</summary>
[Collection(nameof(RunningGame))]
public sealed class QueueTests : Meadow
{
    const int HangOn = 302;

    [Fact]
    public void One_hangs_on_to_somebody_and_follows_him_round_the_corner()
    {
        var (other, friend) = MeetRider();
        // Atan2 of X over Z gives 0 degrees along positive Z and 90 along positive X, so a friend
        // 4 units off along X alone is looked for at 90.
        walker.Look(MathF.Atan2(friend.GetLocalAttrVirtualPos().X - Walker.Place.X, friend.GetLocalAttrVirtualPos().Z - Walker.Place.Z) * Mathf.Rad2Deg, 15);
        Walker.Hold(KeyCode.W, true);
        walker.Pass(0.3f);
        Walker.Hold(KeyCode.W, false);
        walker.Pass(0.5f);
        world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(other.Uuid, HangOn), 5);
        walker.Tap(KeyCode.F);
        // Both must hold: he is counted as the second member, and the offer to hang on has gone.
        world.Until(() => ZMagneticQueueMgr.Instance.GetQueueMemberCount(other.Uuid) == 2 && !ZInteractionMgr.Instance.CheckInteractionUI(other.Uuid, HangOn), 3);

        Assert.Equal(2, friend.PureComponents.Get<AttrMagneticUserCntComponent>().Value);

        // To the east, then to the north.
        var way = new List<Vector3>();
        // Each step is 0.8 units in 0.1 seconds, so 8 units a second. Steps 0 to 30 change only X,
        // up to 28 past the middle, and the rest only Z: step 45 lies at X + 28, Z + 12, heading
        // 0.
        for (var i = 0; i <= 60; i++)
        {
            var place = new Vector3(Middle.X + 4 + Math.Min(i, 30) * 0.8f, 48, Middle.Z + Math.Max(0, i - 30) * 0.8f);
            way.Add(place);
            Ride(other, place, i < 30 ? 90 : 0);
            walker.Pass(0.1f);
        }
        walker.Pass(1);
        var gap = friend.GetAttrGoPosition() - Me.GetAttrGoPosition();
        Assert.InRange(new Vector2(gap.X, gap.Z).Length, 1.5f, 5);
        // The places are 0.8 apart, so somebody exactly on the way is at most 0.4 from the
        // nearest. The limit of 0.6 leaves about 0.45 to the side at worst.
        Assert.InRange(way.Min(place => new Vector2(place.X - Walker.Place.X, place.Z - Walker.Place.Z).Length), 0, 0.6f);
        // DeltaAngle takes the short way round, so a yaw of 355 counts as 5 and not as 355.
        Assert.InRange(MathF.Abs(Mathf.DeltaAngle(0, Me.GetLocalAttrVirtualRot().EulerAngles.Y)), 0, 15);

        Assert.True(other.GetOff());
        // The queue ends with its first rider: its count falls to 0 and the player's queue id is
        // cleared. Only then can the next steps show that he moves by his own keys again.
        world.Until(() => Me.GetAttrRideMagneticQueueId() == 0 && ZMagneticQueueMgr.Instance.GetQueueMemberCount(other.Uuid) == 0, 2);
        var start = Walker.Place;
        Walker.Hold(KeyCode.W, true);
        walker.Pass(1);
        Walker.Hold(KeyCode.W, false);
        Assert.InRange((Walker.Place - start).Length, 3, 12);
    }

    [Fact]
    public void The_first_closes_a_circle_and_goes_round_by_himself()
    {
        var (other, friend) = MeetRider();
        // Here the other one hangs on to the player, which makes the player the first of the
        // queue.
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.HangOn(player.Uuid));
        world.Until(() => ZMagneticQueueMgr.Instance.GetQueueMemberCount(player.Uuid) == 2, 3);

        // Round in a circle, until he has his friend ahead.
        Walker.Hold(KeyCode.W, true);
        // Counts the mouse moves pushed, one each time the condition is asked, and measures no
        // angle. It ends at the 541st.
        var turned = 0f;
        world.Until(() =>
        {
            Input.Push(new(InputKind.MouseMove, 0, 1, 4, 0));
            turned += 1;
            return turned > 540;
        }, 30);
        Walker.Hold(KeyCode.W, false);
        Assert.InRange((friend.GetAttrGoPosition() - Me.GetAttrGoPosition()).Length, 1, 8);
        // The first hangs on to the one behind him, which turns the row into a circle. The
        // distance is checked before, as he has to be near enough.
        Assert.Equal(Peer.EErrorCode.ErrSuccess, player.HangOn(other.Uuid));
        world.Until(() => ZMagneticQueueMgr.Instance.IsQueueCircle(player.Uuid), 3);

        // The way is summed from one check to the next, so the bends count too. No key is held by
        // now, so 1.5 rounds can only come from the circle itself: a length of 20 needs a way of
        // 30.
        var (length, last, way) = (0f, Walker.Place, 0f);
        world.Until(() =>
        {
            way += (Walker.Place - last).Length;
            last = Walker.Place;
            length = ZMagneticQueueMgr.Instance.TryGetQueueInfo(player.Uuid, out var queue) ? queue.CirclePathLength : 0;
            return length > 0 && way > length * 1.5f;
        }, 60);
        Assert.InRange(length, 3, 40);
        GetOff();
        world.Until(() => !Me.IsRiding && friend.GetAttrRideMagneticQueueId() == 0, 3);
    }

    [Fact]
    public void Who_travels_on_has_nobody_behind_him_any_more()
    {
        const int pass = 102, onPass = 13;
        var (other, _) = MeetRider();
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.HangOn(player.Uuid));
        world.Until(() => Me.PureComponents.Get<AttrMagneticUserCntComponent>().Value == 2, 3);
        // The pivot he is to arrive at is put into his data before the transfer to it is asked
        // for.
        player.Data.Pivot.Pivots.Add(onPass, new() { Id = onPass });
        LuaAsyncBridge.ClientReqSwitchSceneByTransfer(pass, onPass);
        world.StepUntil(() => player.Scene.Id == pass && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        Assert.Equal(0, Me.PureComponents.Get<AttrMagneticUserCntComponent>().MaxValue);
    }

    [Fact]
    public void A_trail_is_measured_from_its_head_and_turned_in_a_circle()
    {
        var trail = ZObjectPool<ZQueuePathItem>.Shared.Rent();
        trail.AddTail(default, 0);
        for (var i = 1; i <= 10; i++)
            Assert.True(trail.RefreshDynamicHead(new(0, 0, i), 0));
        // The same place as the last head adds nothing, and the answer is false.
        Assert.False(trail.RefreshDynamicHead(new(0, 0, 10), 0));
        // Distances count back from the head at 10: 2.5 gives 7.5 with nothing left over. Asking
        // for 12 on a trail of 10 stops at the tail, at 0, and leaves 2.
        Assert.False(trail.GetPathPoint(2.5f, false, 0, out var place, out var rest));
        Assert.Equal((7.5f, 0f), (place.Position.Z, rest));
        trail.GetPathPoint(12, true, 0, out place, out rest);
        Assert.Equal((0f, 2f), (place.Position.Z, rest));

        // A square, with a turn to the left at each corner; the first one runs on over the oldest places.
        trail.ClearSimulatePoints();
        trail.AddTail(default, 0);
        trail.ResetValidToTail();
        foreach (var (x, z, dir) in new[] { (0f, 8f, 0f), (0, 8, 270), (-8, 8, 270), (-8, 8, 180), (-8, 0, 180), (-8, 0, 90), (-1, 0, 90) })
            trail.RefreshDynamicHead(new(x, 0, z), dir);
        trail.SetCircle(true);
        // The sides drawn are 8, 8, 8 and 7, which makes 31. Closing the circle adds the gap of 1
        // from the head at X -1 back to the start.
        Assert.Equal(32, trail.GetLength(), 3);
        // From X -1 it takes 1 to reach the corner at the origin, and the other 4 go up the first
        // side.
        Assert.Equal(new(0, 0, 4), trail.HeadMoveInCircle(5, true).Position);
        var count = trail.Count;
        // A hundred steps of 1 are three rounds of 32 and 4 more. Each new head has to replace old
        // places, or the length and count would grow with every round.
        for (var i = 0; i < 100; i++)
        {
            var next = trail.HeadMoveInCircle(1, false);
            trail.RefreshDynamicHead(next.Position, next.Dir);
        }
        Assert.Equal(32, trail.GetLength(), 3);
        Assert.Equal(count, trail.Count);
        trail.Recycle();
    }

    /// <summary>The player on the stag, and somebody on the bird ahead of him.</summary>
    (Player, ZEntity) MeetRider()
    {
        // The client must know both as riding before a test goes on; the success code of GetOn is
        // only the server's answer.
        var other = Meet(beside: 4);
        var friend = ZEntityMgr.Instance.GetEntity(other.Uuid)!;
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.GetOn(Bird));
        Call(Stag);
        world.Until(() => Me.GetRideStage() == ERideStage.ERiding && friend.GetRideStage() == ERideStage.ERiding, 10);
        return (other, friend);
    }
}
