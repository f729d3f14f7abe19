/*
 * Advances each progress by its speed and by a one-time ChangeValue on every tick, and stops it at
 * the target. Entries with neither are skipped.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine;
using VeltEngine.Container;

namespace Orvex.ZGame;

/// <summary>Moves the progress that is shown over entities towards its target.</summary>
[RegisterService]
public sealed class EntityProgressSystem(IPureEntityQuery<EntityProgressComponent> query) : ZSystemBase, ITickable
{
    public static int EntityProgressMaxValue => 100;

    public void Tick()
    {
        foreach (var aspect in query)
        {
            ref var progress = ref aspect.Entity.PureComponents.Get<EntityProgressComponent>();
            if (Mathf.Approximately(progress.Speed, 0) && Mathf.Approximately(progress.ChangeValue, 0))
                continue;
            var value = progress.Value + Time.DeltaTime * progress.Speed + progress.ChangeValue;
            // From 40 with speed 20, a tick of 0.5 and a change of 5 the sum is 55, and a target
            // of 50 holds it there. With a speed of zero or less the target is the lower bound.
            value = progress.Speed > 0 ? Math.Min(value, progress.TargetValue) : Math.Max(value, progress.TargetValue);
            progress.Value = Math.Min(value, EntityProgressMaxValue);
            progress.ChangeValue = 0;
        }
    }
}
