using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Lists for each body the clips that have a part in its pose. One who is out of sight needs them only if they move him or tell of something.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(AnimatorControllerSystem<AnimatorControllerQuery>))]
public sealed class FillAnimationsFromControllerSystem : EntitySystem
{
    const int Batch = 16;

    readonly List<Entity> bodies = [];
    EntityQuery all = null!;

    protected override void OnCreate() => all = Store.Query().All<AnimatorControllerLayerComponent, AnimationToProcessComponent>().Build();

    protected override void OnUpdate()
    {
        bodies.Clear();
        foreach (var chunk in all)
            foreach (var i in chunk)
                bodies.Add(chunk.Entities[i]);
        Jobs.ScheduleFor(new FillAnimationsBufferJob(Store, bodies), bodies.Count, Batch);
    }

    readonly struct FillAnimationsBufferJob(EntityStore store, List<Entity> bodies) : IForJob
    {
        readonly Lookup<CullAnimationsTag> culled = store.Lookup<CullAnimationsTag>();
        readonly Lookup<RigDefinitionComponent> definitions = store.Lookup<RigDefinitionComponent>();
        readonly Lookup<AnimationEventComponent> told = store.Lookup<AnimationEventComponent>();

        public void Execute(int index)
        {
            var body = bodies[index];
            if (culled.Has(body) && culled.IsEnabled(body) && !definitions[body].applyRootMotion && !told.Has(body))
                return;
            LayerMotions.Collect(store.Buffer<AnimatorControllerLayerComponent>(body).AsSpan(), store.Buffer<AnimationToProcessComponent>(body));
        }
    }
}
