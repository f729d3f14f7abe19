/*
 * Collects the bodies that T's query finds and advances each in a job. The pace over the ground is
 * brought up to date first, because every layer's clock is then stepped with it.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Lets time pass for all that bodies play.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(AnimationCullingSystem))]
public sealed class AnimatorControllerSystem<T> : EntitySystem where T : struct, IAnimatorControllerQueryCreator
{
    const int Batch = 16;

    readonly List<Entity> bodies = [];
    EntityQuery all = null!;

    /// <summary>
    /// T only supplies the query, from its default value. What it finds must have all that Execute
    /// reads, even where the controller is off.
    /// </summary>
    protected override void OnCreate() => all = default(T).CreateQuery(Store);

    protected override void OnUpdate()
    {
        bodies.Clear();
        foreach (var chunk in all)
            foreach (var i in chunk)
                bodies.Add(chunk.Entities[i]);
        Jobs.ScheduleFor(new StateMachineProcessJob(Store, bodies, Time.DeltaTime), bodies.Count, Batch);
    }

    readonly struct StateMachineProcessJob(EntityStore store, List<Entity> bodies, float deltaTime) : IForJob
    {
        readonly Lookup<AnimatorControllerComponent> controllers = store.Lookup<AnimatorControllerComponent>();
        readonly Lookup<GroundPaceComponent> paces = store.Lookup<GroundPaceComponent>();
        readonly Lookup<LocalTransform> transforms = store.Lookup<LocalTransform>();

        public void Execute(int index)
        {
            var body = bodies[index];
            ref var pace = ref paces[body].value;
            // When no time passes, the pace keeps its last value instead of being measured over
            // nothing.
            if (deltaTime > 0)
                pace.Follow(transforms[body].Position, deltaTime);
            // A controller that is off leaves its layers where they are; only the pace goes on.
            if (controllers.IsEnabled(body))
                foreach (ref var layer in store.Buffer<AnimatorControllerLayerComponent>(body).AsSpan())
                    LayerClock.Step(deltaTime, controllers[body].speed, pace, ref layer, store.Buffer<AnimatorControllerEventComponent>(body));
        }
    }
}
