using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Lists for each body the clips that have a part in its pose.</summary>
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
        public void Execute(int index) =>
            LayerMotions.Collect(store.Buffer<AnimatorControllerLayerComponent>(bodies[index]).AsSpan(), store.Buffer<AnimationToProcessComponent>(bodies[index]));
    }
}
