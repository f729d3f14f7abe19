/*
 * Counts the time of a stage and calls doAction when an interval is over. RegisterTiming must run
 * after OnRent, which puts back the defaults, and before the first Update, which needs its
 * numbers. Update adds up duration_ and compares it with the first or the later interval. Once the
 * wanted count is reached, IsInvalid stops further work until the next OnRent.
 */
using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Fires after some time, once or again and again; at most once in an update.</summary>
public sealed class LogicStageTriggerTimer : LogicStageTriggerEvent, IUpdate
{
    const int Endless = -1;

    int curCount_;
    int maxCount_;
    float firstInterval_;
    float interval_;
    float duration_;

    /// <summary>It has fired as often as it should.</summary>
    public bool IsInvalid { get; private set; }

    /// <summary>
    /// With 2, 0.5 and 3 it fires after 2 seconds and then twice more, at least 0.5 apart; a count
    /// of -1 has no end. An empty list fires once, in the first update.
    /// </summary>
    public override void RegisterTiming() => (firstInterval_, interval_, maxCount_) = Info.TriggerParameter switch
    {
        [var once] => ((float)once, (float)once, 1),
        [var interval, var count] => ((float)interval, (float)interval, (int)count),
        [var first, var interval, var count] => ((float)first, (float)interval, (int)count),
        _ => (0, 0, 1),
    };

    public override void UnregisterTiming() { }

    public void Update(float deltaTime)
    {
        if (IsInvalid)
            return;
        duration_ += deltaTime;
        if ((curCount_ < maxCount_ || maxCount_ == Endless) && duration_ >= (curCount_ == 0 ? firstInterval_ : interval_))
        {
            curCount_++;
            duration_ = 0;
            // This return skips the check below, so after a last shot that gives false IsInvalid
            // is set only by the next update.
            if (!doAction(-1))
                return;
        }
        IsInvalid = maxCount_ != Endless && curCount_ >= maxCount_;
    }

    public override void OnRent()
    {
        base.OnRent();
        (curCount_, maxCount_, duration_, IsInvalid) = (0, 1, 0, false);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        IsInvalid = true;
    }

    protected override void ReturnToPool() => ZObjectPool<LogicStageTriggerTimer>.Shared.Recycle(this);
}
