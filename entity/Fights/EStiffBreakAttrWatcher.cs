/*
 * Picks the look of the guard bar from the present stun value, the lock and pause flags and the
 * values seen last time. OnCreate takes the present values as the earlier ones, so an unpaused
 * host that starts at 0 does not flick.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How the bar of somebody's guard looks.</summary>
public sealed class EStiffBreakAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [.. ((EAttrType[])
        [EAttrType.AttrMaxStunned, EAttrType.AttrStunned, EAttrType.AttrIsLockStunned, EAttrType.AttrStopBreakingBarTickingFlag]).Select(ZAttrCreator.ToIndex)];

    int beforeValue_;
    bool beforeIsPauseValue_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    bool IsPaused => Host.GetAttr<int>(EAttrType.AttrStopBreakingBarTickingFlag) > 0;

    protected override void OnCreate()
    {
        (beforeValue_, beforeIsPauseValue_) = (Host.GetAttr<int>(EAttrType.AttrStunned), IsPaused);
        OnAttrChanged();
    }

    public override void OnAttrChanged()
    {
        var value = Host.GetAttr<int>(EAttrType.AttrStunned);
        // The order decides: a lock beats any value. Going from 30 to 0 unpaused gives Flick;
        // another call at 0 gives Default.
        var type = Host.GetAttr<int>(EAttrType.AttrIsLockStunned) >= 1 ? UnBreakType.Lock
            : value != 0 ? UnBreakType.Default
            : IsPaused ? UnBreakType.FlickPause
            : beforeValue_ > 0 || beforeIsPauseValue_ ? UnBreakType.Flick : UnBreakType.Default;
        // Stored before publishing, so that listeners can read the new type.
        Host.SetAttr(EAttrLocalType.EUnBreakType, (int)type);
        GlobalBroker.GetPublisher<OnUnBreakChangeEvent>().Publish(new(Host));
        (beforeValue_, beforeIsPauseValue_) = (value, IsPaused);
    }
}
