/*
 * Shows a character on his own mount and passes his animations on to the mount's model. CanMove
 * notes whether the ride stage has changed, and IsIdleDue, AdjustMove and Play go by that, so it
 * has to run before them in an update. A follower in a magnetic queue takes the queue's slot
 * instead of a path of his own.
 */
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows a character on a mount of his own. The mount moves as he does.</summary>
public sealed class ZStateRideRiderMoveComp : ZStateRideMoveCompBase
{
    ERideStage curRideStage_;
    bool isStageChanged_;
    LastAnimation ofMount_;

    protected override bool IsStageRiding => Host.GetRideStage() == ERideStage.ERiding;

    protected override bool IsIdleDue => base.IsIdleDue || isStageChanged_;

    public override void Init(EActorState fromState)
    {
        ofMount_ = default;
        base.Init(fromState);
    }

    public override void UnInit(EActorState toState)
    {
        // Kept over a jump or fall, so that landing is not taken for a change of stage.
        if (toState is not (EActorState.ActorStateJump or EActorState.ActorStateFall))
            curRideStage_ = ERideStage.ERideNone;
        isStageChanged_ = false;
        base.UnInit(toState);
    }

    protected override void PlayFirst()
    {
        if (IsStageRiding)
            Play(EAnimBase.ERideIdle);
    }

    protected override void SetLimbs(EAnimIKType type)
    {
        // A request for none is ignored and another one becomes ERide, so moving does not take his
        // limbs off the mount.
        if (type != EAnimIKType.ENone)
            base.SetLimbs(EAnimIKType.ERide);
    }

    protected override bool CanMove()
    {
        var stage = Host.GetRideStage();
        (isStageChanged_, curRideStage_) = (stage != curRideStage_, stage);
        if (!Host.IsRideUpEnd())
            return false;
        // Or-ed in, so that a refresh already asked for is not lost.
        isForced_ |= isStageChanged_;
        updateMagneticQueueMove();
        return true;
    }

    /// <summary>Who leads a queue is not drawn back when his client tells of an older place.</summary>
    protected override EMoveOption MoveOption => base.MoveOption | (Host.LeadsQueue() ? EMoveOption.ESimulateNoPullBack : 0);

    protected override void Move(EMoveType moveType, bool isPredicted)
    {
        // A follower goes by the queue and the run speed; moveType and isPredicted do not count
        // for him.
        if (Host.IsFollowing())
            Context.SetQueueMove(Host.GetAttrRideMagneticQueueId(), ZMoveDataMgr.GetRunSpeed(Host), true);
        else
            base.Move(moveType, isPredicted);
    }

    /// <summary>The queue has a place for each follower, wherever his own client thinks he is.</summary>
    void updateMagneticQueueMove()
    {
        // Without an initialized queue there is no slot to take, so he keeps his own place.
        if (!Host.IsFollowing() || !ZMagneticQueueMgr.Instance.IsQueueInitialized(Host.GetAttrRideMagneticQueueId()))
            return;
        var (position, rotation) = Host.QueueSlot();
        Host.MoveModuleComp!.MoveComp.SimpleMove(position, false, false, 0);
        Host.MoveModuleComp.MoveComp.SimpleRot(rotation);
    }

    /// <summary>Who gets on or off stays where he is.</summary>
    protected override void AdjustMove(ref bool isThere, ref bool isTurned)
    {
        // Setting both to true reports him as arrived and turned, after SimpleMoveGo has dealt
        // with a place not yet reached.
        if (curRideStage_ != ERideStage.ERiding)
        {
            if (!isThere)
                Host.MoveModuleComp!.MoveComp.SimpleMoveGo(false);
            isThere = isTurned = true;
        }
        else if (isThere && isStageChanged_)
            Animate();
    }

    protected override void Play(EAnimBase animation, Vector2 param = default, float normalizedTime = -1, bool stayLastFrame = false, float fadeDuration = -1)
    {
        // When he has just come to the riding stage his own fade is 0, while the mount below still
        // gets the fade that was asked for.
        base.Play(animation, param, normalizedTime, stayLastFrame, isStageChanged_ && curRideStage_ == ERideStage.ERiding ? 0 : fadeDuration);
        // The mount's model is driven for RideTypeRider alone, and ofMount_ has to accept the
        // animation first.
        if (Host.GetRideType() == ERideType.RideTypeRider && ofMount_.Take(animation, param, normalizedTime))
            Host.GetRideModel()?.SetAttrAnimBase(AnimBaseData.Rent(animation, normalizedTime, param, fadeDuration, stayLastFrame));
    }

    /// <summary>
    /// The pace is 0 or 1 here and not a share of the run speed: landing at 5 gives 1.
    /// </summary>
    protected override void PlayLanding() =>
        Play(EAnimBase.ERideJumpEnd, new(Mathf.Approximately(Host.GetAttr<float>(EAttrLocalType.EContextMoveHorizontalSpeed), 0) ? 0 : 1, 0));
}
