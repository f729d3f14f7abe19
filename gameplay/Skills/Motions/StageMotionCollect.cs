/*
 * Plays the motions of one stage for an entity, one at a time. Each Update looks for the motion
 * whose time window the frame touches; when that changes, the old one is ended and a curve or
 * speed motion is rented in its place. All of them measure their time from the same startTime_,
 * which the first Update sets. The owner gives everything back with Recycle.
 */
using DAraz.Pool;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets one motion of a stage after the other have its time.</summary>
public sealed class StageMotionCollect : IObjPooled
{
    const int None = -1;

    ZEntity host_ = null!;
    IReadOnlyList<StageEventDataMotion> motions_ = [];

    /// <summary>The first step counts whole, however late in its frame the stage has begun.</summary>
    double startTime_ = None;
    float timeRate_ = 1;

    /// <summary>It stays after its time until another one begins.</summary>
    int currentIndex_ = None;
    StageMotionBase? stageMotion_;

    public static StageMotionCollect Rent(ZEntity entity, StageEventData eventData)
    {
        var collect = ZObjectPool<StageMotionCollect>.Shared.Rent();
        (collect.host_, collect.motions_) = (entity, eventData.MotionDataList);
        // Window times are divided by this rate, so a factor of zero or less is replaced by 1.
        collect.timeRate_ = entity.GetAttrSkillStageTimeFactor() is > 0 and var rate ? rate : 1;
        return collect;
    }

    public void Update(float deltaTime)
    {
        if (motions_.Count == 0)
            return;
        if (startTime_ == None)
            startTime_ = ZTimeUtils.FrameTime;
        var index = FindActive(deltaTime);
        if (index != currentIndex_)
        {
            // The old motion must leave before the new one is rented: its Leave resets the move
            // context and would wipe out what the new one has just set up.
            EndMotion();
            currentIndex_ = index;
            stageMotion_ = motions_[index] switch
            {
                StageEventCurveMotion curve => StageMotionCurve.Rent(host_, curve, startTime_),
                StageEventSpeedMotion speed => StageMotionSpeed.Rent(host_, speed, startTime_),
                _ => null,
            };
        }
        stageMotion_?.OnUpdate(deltaTime);
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        EndMotion();
        (host_, motions_, startTime_, timeRate_, currentIndex_) = (null!, [], None, 1, None);
    }

    /// <summary>Ends the motion, too.</summary>
    public void Recycle() => ZObjectPool<StageMotionCollect>.Shared.Recycle(this);

    int FindActive(float deltaTime)
    {
        // A motion marked NoTargetNotExecute needs a living choice of target or a place that the
        // skill remembers.
        var hasPlace = ZBattleUtils.GetTarget(host_) != null || !ZMathExtension.V3IsDefault(host_.GetSkillValue().FinalTargetPos);
        // Where windows overlap, the first in the list wins. At a rate of 2, a motion from 0.4 to
        // 1.0 runs from 0.2 to 0.5 seconds.
        for (var i = 0; i < motions_.Count; i++)
            if (motions_[i] is var motion && (hasPlace || !motion.NoTargetNotExecute)
                && !Mathf.Approximately(ZBattleUtils.GetRealDeltaTime(deltaTime, startTime_, motion.StartTime / timeRate_, motion.EndTime / timeRate_, motion.IsLoop), 0))
                return i;
        // Before any motion has begun this is None, which equals currentIndex_, so Update does not
        // use it as an index.
        return currentIndex_;
    }

    void EndMotion()
    {
        stageMotion_?.OnExit();
        stageMotion_?.Recycle();
        stageMotion_ = null;
    }
}
