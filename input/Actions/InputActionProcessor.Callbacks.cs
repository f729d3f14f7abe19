/*
 * Holds the subscriptions of one action and calls them. New ones wait in pendingAddWraps_ and
 * removed ones are only marked invalid, until FlushPendingCallbackChanges brings the lists and the
 * bits in kinds_ up to date. Raise looks at the bit first, then calls each valid subscription of
 * that kind whose time condition holds.
 */
using DAraz;
using static Orvex.ZInput.EInputActionEventType;

namespace Orvex.ZInput;

// Subscribers come and go while they are called: what they change counts after the action's update.
partial class InputActionProcessor
{
    readonly Dictionary<EInputActionEventType, List<InputActionEventCallbackWrap>> callbackWraps_ = [];
    readonly List<InputActionEventCallbackWrap> pendingAddWraps_ = [];
    bool hasRemoved_;

    /// <summary>A bit for each kind that somebody wants.</summary>
    UInt128 kinds_;

    public void AddEventCallback(EInputActionEventType eventType, Action<InputActionEventArgs>? callback, float param1, float param2)
    {
        if (callback == null)
            ZDebug.LogError("[InputActionProcessor] AddEventCallback callback is null");
        else
            pendingAddWraps_.Add(new(callback, eventType, param1, param2));
    }

    /// <summary>Who subscribed twice has to take it back twice.</summary>
    public void RemoveEventCallback(EInputActionEventType eventType, Action<InputActionEventArgs>? callback)
    {
        if (callback == null)
        {
            ZDebug.LogError("[InputActionProcessor] RemoveEventCallback callback is null");
            return;
        }
        // A waiting subscription is in no list that Raise walks through, so it can be dropped at
        // once.
        if (pendingAddWraps_.FindLastIndex(IsMeant) is var pending and >= 0)
            pendingAddWraps_.RemoveAt(pending);
        // Only marked, since Raise may be going through this very list. Marked ones no longer
        // match IsMeant, so a second call finds the next older subscription.
        if (callbackWraps_.GetValueOrDefault(eventType)?.FindLast(IsMeant) is { } live)
            (live.IsValid, hasRemoved_) = (false, true);

        bool IsMeant(InputActionEventCallbackWrap wrap) => wrap.IsValid && wrap.InputActionEventType == eventType && wrap.Action == callback;
    }

    public void ClearAllCallbacks()
    {
        // A Raise that is under way still holds its list; the marks keep it from calling the rest.
        foreach (var (_, wraps) in callbackWraps_)
            foreach (var wrap in wraps)
                wrap.IsValid = false;
        pendingAddWraps_.Clear();
        callbackWraps_.Clear();
        kinds_ = 0;
    }

    /// <summary>
    /// Changes the lists that Raise enumerates, so calling it from within a callback would make
    /// that enumeration throw.
    /// </summary>
    void FlushPendingCallbackChanges()
    {
        if (hasRemoved_)
            foreach (var (kind, wraps) in callbackWraps_)
                if (wraps.RemoveAll(static wrap => !wrap.IsValid) > 0 && wraps.Count == 0)
                    kinds_ &= ~(UInt128.One << (int)kind);
        hasRemoved_ = false;
        foreach (var wrap in pendingAddWraps_)
        {
            if (!callbackWraps_.TryGetValue(wrap.InputActionEventType, out var wraps))
                callbackWraps_.Add(wrap.InputActionEventType, wraps = []);
            wraps.Add(wrap);
            // Kind 5 sets bit 5. The shift counts modulo 128, so a kind of 128 would share the bit
            // of kind 0.
            kinds_ |= UInt128.One << (int)wrap.InputActionEventType;
        }
        pendingAddWraps_.Clear();
    }

    void Raise(EInputActionEventType eventType)
    {
        // A set bit also guarantees that the dictionary has a list for the kind, which the lookup
        // below needs.
        if ((kinds_ & UInt128.One << (int)eventType) == 0)
            return;
        var args = new InputActionEventArgs(actionId, this, eventType);
        foreach (var wrap in callbackWraps_[eventType])
        {
            // Inside the loop, so that one failing subscriber does not keep the others from being
            // called.
            try
            {
                if (wrap.IsValid && shouldTriggerCallback(wrap))
                    wrap.Action(args);
            }
            catch (Exception e)
            {
                ZDebug.LogError("[InputActionProcessor] Error in callback for event {0}: {1}", eventType, e.Message);
            }
        }
    }

    bool shouldTriggerCallback(InputActionEventCallbackWrap wrap)
    {
        // For ButtonPressedForTime a Param2 of 0 or less means no upper limit.
        // ButtonJustPressedForTime holds only when Param1 is crossed: with 0.5, a step from 0.48
        // to 0.52 passes, one from 0.52 to 0.55 does not.
        var time = inputStateTracker_.GetPressDuration();
        return wrap.InputActionEventType switch
        {
            ButtonPressedForTime => time >= wrap.Param1 && (time <= wrap.Param2 || wrap.Param2 <= 0),
            ButtonJustPressedForTime => time >= wrap.Param1 && lastPressDuration_ < wrap.Param1,
            ButtonPressedForTimeJustReleased => inputStateTracker_.CheckTimeRangeRelease(wrap.Param1, wrap.Param2),
            _ => true,
        };
    }
}
