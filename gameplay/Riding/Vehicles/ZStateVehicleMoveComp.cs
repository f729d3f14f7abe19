/*
 * Fits the shared ride display to the vehicle itself: what goes through its Play is passed on to
 * the passengers, and when a move completes they are put back on their seats.
 */
using Orvex.Utility;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows a vehicle that stands or runs, and those who sit on it.</summary>
public sealed class ZStateVehicleMoveComp : ZStateRideMoveCompBase
{
    protected override int RideId => Host.GetAttr<int>(EAttrType.AttrId);

    protected override bool IsStageRiding => true;

    /// <summary>
    /// Goes to base.Play, so this first idle is not passed on to the passengers.
    /// </summary>
    protected override void PlayFirst() => base.Play(EAnimBase.ERideIdle);

    protected override void OnMoveComplete()
    {
        base.OnMoveComplete();
        ZStateCompUtil.RefreshPassengerPos(Host);
    }

    protected override void Play(EAnimBase animation, Vector2 param = default, float normalizedTime = -1, bool stayLastFrame = false, float fadeDuration = -1)
    {
        base.Play(animation, param, normalizedTime, stayLastFrame, fadeDuration);
        ZStateCompUtil.PlayPassengerAnim(Host, animation, param);
    }

    /// <summary>
    /// The pace is a share of the run speed: landing at 3 with a run speed of 6 gives 0.5.
    /// </summary>
    protected override void PlayLanding() =>
        Play(EAnimBase.ERideJumpEnd, new(ZMathExtension.Divide(Host.GetAttr<float>(EAttrLocalType.EContextMoveHorizontalSpeed), ZMoveDataMgr.GetRunSpeed(Host)), 0));
}
