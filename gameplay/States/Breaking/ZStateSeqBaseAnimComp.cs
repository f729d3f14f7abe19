using Orvex.Util;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Plays an animation that begins a state, one that goes on, and one that ends in time with the state.</summary>
public sealed class ZStateSeqBaseAnimComp : ZStateComponent
{
    double startTime_;
    float duration_, endTime_;
    bool isPlayEndAnim_;
    EAnimBase start_, loop_, end_;

    public override void Init(Zproto.EActorState fromState)
    {
        base.Init(fromState);
        start_ = loop_ = end_ = EAnimBase.ENone;
        endTime_ = 0;
    }

    /// <param name="duration">seconds that the state lasts</param>
    public void SetSeqAnimState(float duration, EAnimBase start, EAnimBase loop, EAnimBase end) => (duration_, start_, loop_, end_) = (duration, start, loop, end);

    /// <summary>So many seconds before the state's end the last one begins.</summary>
    public void SetEndAnimTime(float time) => endTime_ = time;

    public void StartPlay()
    {
        isPlayEndAnim_ = Mathf.Approximately(duration_, 0);
        if (isPlayEndAnim_)
            return;
        startTime_ = ZTimeUtils.FrameTime;
        if (start_ != EAnimBase.ENone && loop_ != EAnimBase.ENone)
            Play([(start_, default), (loop_, default)]);
        else if (start_ != EAnimBase.ENone || loop_ != EAnimBase.ENone)
            Play(start_ != EAnimBase.ENone ? start_ : loop_);
    }

    public override void Update(float deltaTime)
    {
        if (end_ == EAnimBase.ENone || isPlayEndAnim_ || duration_ - (ZTimeUtils.FrameTime - startTime_) > endTime_)
            return;
        isPlayEndAnim_ = true;
        Play(end_, default, 0);
    }
}
