/*
 * Starts a timer when the host has an offline time and is in one of the states of isHideState, and
 * hides the model when it fires. Creation and each change of the attribute go through Check, which
 * also undoes both once the offline time is 0. The timer handle and isOfflineHide_ tell how far
 * this has gone.
 */
using DAraz;
using DAraz.Timer;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Hides characters whose players have lost the connection in mid-air or on the run, after a while.</summary>
public sealed class OfflineTimeWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrOfflineTime)];

    readonly ZTimerCallback0 onOfflineTimerCallback_;
    /// <summary>
    /// 0 while no timer is pending; Check relies on that to start one at most.
    /// </summary>
    ulong offlineHideTimer_;
    bool isOfflineHide_;

    public OfflineTimeWatcher() => onOfflineTimerCallback_ = onOfflineTimerCallback;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    /// <summary>Who comes into view knows nothing yet of its own state but what the server says.</summary>
    protected override void OnCreate()
    {
        (isOfflineHide_, offlineHideTimer_) = (false, 0);
        Check((EActorState)Host.GetAttrState());
    }

    protected override void OnDestroy()
    {
        ZTimer.GloabalTimer?.Cancel(ref offlineHideTimer_);
        if (offlineHideTimer_ != 0)
            ZDebug.LogError("[OfflineTimeWatcher] OnDestroy cancel timer failed! timer:{0}", offlineHideTimer_);
    }

    public override void OnAttrChanged() => Check((EActorState)Host.GetLocalAttrState());

    void Check(EActorState state)
    {
        if (Host.GetAttr<long>(EAttrType.AttrOfflineTime) != 0)
        {
            // A running timer is not started anew when the offline time changes. The state counts
            // only here: the callback hides without looking at it again.
            if (offlineHideTimer_ == 0 && isHideState(state))
                offlineHideTimer_ = ZTimer.GloabalTimer.Schedule(onOfflineTimerCallback_, (ulong)ZGlobalMgr<Global>.Instance.OfflineHideTime);
            return;
        }
        // Back again before the timer fired, the model was never hidden, so only the timer goes.
        ZTimer.GloabalTimer.Cancel(ref offlineHideTimer_);
        if (!isOfflineHide_)
            return;
        isOfflineHide_ = false;
        ZEntityHelper.SetModelVisible(Host, true, EVisibleSource.EOffline);
    }

    static bool isHideState(EActorState state) => state is EActorState.ActorStateJump or EActorState.ActorStateRush or EActorState.ActorStateSwim
        or EActorState.ActorStateFall or EActorState.ActorStateFlow or EActorState.ActorStateGlide or EActorState.ActorStatePedalWall
        or EActorState.ActorStateTunnelFly or EActorState.ActorStateLevitation;

    /// <summary>
    /// The handle is spent once the timer fires, so it is cleared here, and the flag lets Check
    /// show the model later.
    /// </summary>
    void onOfflineTimerCallback()
    {
        (offlineHideTimer_, isOfflineHide_) = (0, true);
        ZEntityHelper.SetModelVisible(Host, false, EVisibleSource.EOffline);
    }
}
