/*
 * Fixes an end time on entry, which subclasses compare through IsOver.
 */
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A state that lasts for a configured time.</summary>
abstract class EntityCtrlTimed : StateCtrlBase
{
    double endTime_;

    protected bool IsOver => ZTimeUtils.FrameTime > endTime_;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;

    /// <summary>
    /// A DurationOf of 2500 ends 2.5 seconds from now. Without a row it is 0, and the state is over
    /// once the frame time has moved on.
    /// </summary>
    public override void OnEnter(EActorState fromState) => endTime_ = ZTimeUtils.FrameTime
        + (SceneConfigMgr.Instance.TryGetEntityRow(Host.ConfigUuid, out var row, Host.EntId, Host.SourceType, false) ? DurationOf(row) / 1000f : 0);

    /// <returns>milliseconds</returns>
    protected abstract int DurationOf(IEntityConfig row);
}
