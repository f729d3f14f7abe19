/*
 * Checks that hands and feet stay on what they hold while the world runs in frames of 0.05. Both
 * tests bind the bones first, then set world.Frame to Slow and keep the largest gap seen over 40
 * steps, so a single bad step is enough to fail. The way covered is checked too, because a small
 * gap proves nothing about somebody who stands still.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.Company;
using VeltEngine;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Rides;

/// <summary>Those who run on while they hold something, where few pictures are drawn.</summary>
[Collection(nameof(RunningGame))]
public sealed class HoldTests : Meadow
{
    const float Slow = 0.05f, Near = 0.1f;

    /// <summary>From the middle of one palm to that of the other: hands meet at the wrist.</summary>
    const float HandInHand = 0.25f;
    const int Steps = 40;

    /// <summary>
    /// The order counts: limb i belongs to IKPointData entry i and to mount point i + 1.
    /// </summary>
    static readonly string[] limbs = ["L_Foot_J", "R_Foot_J", "L_Hand_J", "R_Hand_J"];

    [Fact]
    public void Somebody_else_keeps_his_feet_in_the_stirrups_and_his_hands_on_the_reins()
    {
        var other = Meet(beside: 4);
        var friend = ZEntityMgr.Instance.GetEntity(other.Uuid)!;
        Assert.Equal(Peer.EErrorCode.ErrSuccess, other.GetOn(Stag));
        world.Until(() => friend.GetRideStage() == ERideStage.ERiding, 10);
        walker.Pass(1);
        var seat = friend.Model!.GetZModelComp<RideModelComp>()!;
        var (ends, holds) = (new BoneTransformBinder[limbs.Length], new BoneTransformBinder[limbs.Length]);
        for (var i = 0; i < limbs.Length; i++)
        {
            friend.Model.ModelGoComp!.TryBindTransform(limbs[i], ref ends[i]);
            // Mount point 0 is passed over, so L_Foot_J (0) gets point 1 and R_Hand_J (3) gets
            // point 4.
            seat.RideModel!.ModelGoComp!.TryBindTransform(seat.MountPoints![i + 1], ref holds[i]);
        }
        world.Frame = Slow;
        var (start, farthest) = (friend.GetAttrGoPosition(), 0f);
        for (var step = 0; step < Steps; step++)
        {
            // 0.4 in a frame of 0.05 makes a speed of 8, and the last step lies 39 * 0.4 = 15.6
            // ahead.
            Ride(other, start with { X = start.X + step * 0.4f }, 90);
            walker.Pass(Slow);
            for (var i = 0; i < limbs.Length; i++)
            {
                var beside = seat.IKPointData![i];
                // The offset is turned with the mount's bone and scaled with the mount before it
                // is added.
                var hold = holds[i].Position + holds[i].Rotation * new Vector3(beside[0], beside[1], beside[2]) * seat.RideModel!.GetAttrGoScaleFinal();
                farthest = MathF.Max(farthest, (ends[i].Position - hold).Length);
            }
        }
        Assert.InRange((friend.GetAttrGoPosition() - start).Length, 10, 17);
        Assert.InRange(farthest, 0, Near);
    }

    [Fact]
    public void Hands_that_hold_each_other_stay_together()
    {
        var other = Meet(beside: 1);
        var pair = Pair.Ask(player, other.Id)!;
        Assert.True(pair.Accept(other) && pair.Begin(player, other.Id));
        // The pair is made on the server, so the client's own attribute has to follow before hands
        // are measured.
        world.Until(() => Me.GetAttr<int>(EAttrLocalType.EMultiActionState) == (int)EMultActionState.Invited, 5);
        walker.Pass(1);
        BoneTransformBinder palm = default, others = default;
        Me.Model!.ModelGoComp!.TryBindTransform("R_Grip_J", ref palm);
        ZEntityMgr.Instance.GetEntity(other.Uuid)!.Model!.ModelGoComp!.TryBindTransform("L_Grip_J", ref others);
        world.Frame = Slow;
        var (start, farthest) = (Walker.Place, 0f);
        Walker.Hold(KeyCode.W, true);
        for (var step = 0; step < Steps; step++)
        {
            walker.Pass(Slow);
            farthest = MathF.Max(farthest, (palm.Position - others.Position).Length);
        }
        Walker.Hold(KeyCode.W, false);
        // 40 frames of 0.05 are 2 seconds, so this allows a speed of 2.5 to 6.
        Assert.InRange((Walker.Place - start).Length, 5, 12);
        Assert.InRange(farthest, 0, HandInHand);
    }
}
