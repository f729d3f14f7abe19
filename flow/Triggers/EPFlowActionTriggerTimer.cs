/*
 * Counts time in OnTick and triggers whenever the interval has passed since the last occasion.
 */
namespace Weftwright.Logic;

/// <summary>Has an occasion every few seconds.</summary>
public partial class EPFlowActionTriggerTimer
{
    /// <summary>
    /// The value of triggerElapsedTime at the last occasion, not a sum of its own.
    /// </summary>
    float cumulativeTime;

    public override void OnEnter()
    {
        base.OnEnter();
        cumulativeTime = 0;
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (triggerElapsedTime < cumulativeTime + res!.intervalVar)
            return;
        TriggerEffect();
        if (TriggerEnd())
            StopActionTrigger();
        // Overshoot is not carried over: with an interval of 2 and ticks of 0.75 the first
        // occasion comes at 2.25, and the next is due from 4.25, so it comes at 4.5. One tick
        // brings one occasion at most.
        cumulativeTime = triggerElapsedTime;
    }
}
