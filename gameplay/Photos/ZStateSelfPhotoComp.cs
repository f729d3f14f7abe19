/*
 * Starts the clip that raises the camera arm and, once a timer has run for 800 ms, sets the loop
 * attribute on the host. Init begins this; UnInit cancels the timer and clears the attribute, so
 * the two belong together.
 */
using DAraz.Timer;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lifts the arm that holds the camera.</summary>
public sealed class ZStateSelfPhotoComp : ZStateComponent
{
    const string Pose = "as_f_base_emo_selfie_start";

    /// <summary>Milliseconds until the arm is up.</summary>
    const ulong LiftTime = 800;

    readonly ZTimerCallback0 onLifted;
    ulong token_;

    public ZStateSelfPhotoComp() => onLifted = () => Hold(true);

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        Host.SetLocalAttrInBattleShow(false);
        var pose = AnimUpperData.Rent(Pose, 0, 0);
        pose.stayLastFrame = true;
        Host.SetAttrAnimUpper(pose);
        token_ = ZTimer.GloabalTimer.Schedule(onLifted, LiftTime);
    }

    public override void UnInit(EActorState toState)
    {
        // Cancelled first, since a callback that still came would set the loop attribute again
        // after Hold(false).
        ZTimer.GloabalTimer.Cancel(ref token_);
        Hold(false);
        EndUpperClips();
        base.UnInit(toState);
    }

    void Hold(bool isUp) => Host.SetAttr(EAttrModelType.EModelAnimSelfPhotoLoop, isUp);
}
