using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Lets time pass for all that bodies play, and poses them. Whole bodies are shared out among the threads.</summary>
[InGroup(typeof(SimulationGroup))]
public sealed class AnimationProcessSystem : EntitySystem
{
    const int Batch = 4;

    readonly List<Entity> rigs = [];
    EntityQuery all = null!;

    protected override void OnCreate() => all = Store.Query().All<ECSModelComponent, RigDefinitionComponent, RigPoseComponent>().Build();

    protected override void OnUpdate()
    {
        rigs.Clear();
        foreach (var chunk in all)
            foreach (var i in chunk)
                rigs.Add(chunk.Entities[i]);
        Jobs.ScheduleFor(new Animate(Store, rigs, Time.DeltaTime), rigs.Count, Batch);
    }

    readonly struct Animate(EntityStore store, List<Entity> rigs, float dt) : IForJob
    {
        readonly Lookup<AnimatorControllerComponent> controllers = store.Lookup<AnimatorControllerComponent>();
        readonly Lookup<CullAnimationsTag> culled = store.Lookup<CullAnimationsTag>();
        readonly Lookup<RigDefinitionComponent> definitions = store.Lookup<RigDefinitionComponent>();
        readonly Lookup<RigPoseComponent> poses = store.Lookup<RigPoseComponent>();

        public void Execute(int index)
        {
            var body = rigs[index];
            var layers = store.Buffer<AnimatorControllerLayerComponent>(body);
            if (controllers.IsEnabled(body))
                foreach (ref var layer in layers.AsSpan())
                    LayerClock.Step(dt, controllers[body].speed, ref layer, store.Buffer<AnimatorControllerEventComponent>(body));
            if (culled.Has(body) && culled.IsEnabled(body))
                return;
            var motions = store.Buffer<AnimationToProcessComponent>(body);
            LayerMotions.Collect(layers.AsSpan(), motions);
            ref var rig = ref definitions[body].rigBlob.Value;
            var pose = RigPoser.Rest(ref rig, store.Buffer<PinchComponent>(body).AsSpan());
            RigPoser.Play(ref rig, motions.AsSpan(), pose);
            RigPoser.Place(ref rig, pose, poses[body].Places);
        }
    }
}
