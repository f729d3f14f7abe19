/*
 * Adds to the jump display what a mount needs: buffs for takeoff, flight and landing, and a fixed
 * place for a rider who follows in a queue. BeginOnMount starts the loop buff and EndOnMount stops
 * it by the id kept between them, so the two have to come in pairs.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

// Mounts jump with their riders.
partial class ZStateJumpComp
{
    const int Takeoff = 0, Loop = 1, Landing = 2;

    /// <summary>What the mount shows as long as it is in the air.</summary>
    int rideJumpLoopBuffId_;

    /// <summary>Who hangs on to somebody stays in his place.</summary>
    bool FollowQueue()
    {
        if (!Host.IsRiding || !Host.IsFollowing())
            return false;
        var (position, rotation) = Host.QueueSlot();
        var body = Host.MoveModuleComp!.MoveComp;
        body.SimpleMove(position, false, false, 0);
        body.SimpleRot(rotation);
        // These two calls are given no place or rotation, so the slot has to be set first.
        body.SimpleMoveGo(false);
        body.SimpleRotGo(0);
        return true;
    }

    /// <summary>
    /// Gives 0 without a ride, without a row, or when the list is too short for the moment.
    /// </summary>
    int BuffOfMount(int moment) =>
        Host.IsRiding && VehicleBaseTableBase.Rows.TryGetValue(Host.GetRideId(), out var row, false) && moment < row.JumpEffectBuffs.Length ? row.JumpEffectBuffs[moment] : 0;

    void BeginOnMount()
    {
        if (Host.StateMachine.CurrentState == EActorState.ActorStateJump)
            ZStateCompUtil.PlayShowClientBuff(Host, BuffOfMount(Takeoff));
        ZStateCompUtil.PlayLoopShowClientBuff(Host, ref rideJumpLoopBuffId_, BuffOfMount(Loop));
    }

    void EndOnMount(EActorState toState)
    {
        if (toState == EActorState.ActorStateDefault)
            ZStateCompUtil.PlayShowClientBuff(Host, BuffOfMount(Landing));
        ZStateCompUtil.StopShowClientBuff(Host, ref rideJumpLoopBuffId_);
    }
}
