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
        readonly Lookup<AimIKComponent> aims = store.Lookup<AimIKComponent>();
        readonly Lookup<TwoBoneIKComponent> limbs = store.Lookup<TwoBoneIKComponent>();
        readonly Lookup<BodyIKComponent> hips = store.Lookup<BodyIKComponent>();
        readonly Lookup<AttachBoneComponent> attached = store.Lookup<AttachBoneComponent>();
        readonly Lookup<LocalTransform> transforms = store.Lookup<LocalTransform>();
        readonly Lookup<GroundPaceComponent> paces = store.Lookup<GroundPaceComponent>();
        readonly Lookup<LocalToWorld> worlds = store.Lookup<LocalToWorld>();

        public void Execute(int index)
        {
            var body = rigs[index];
            var layers = store.Buffer<AnimatorControllerLayerComponent>(body);
            ref var pace = ref paces[body].value;
            if (dt > 0)
                pace.Follow(transforms[body].Position, dt);
            if (controllers.IsEnabled(body))
                foreach (ref var layer in layers.AsSpan())
                    LayerClock.Step(dt, controllers[body].speed, pace, ref layer, store.Buffer<AnimatorControllerEventComponent>(body));
            if (culled.Has(body) && culled.IsEnabled(body))
                return;
            var motions = store.Buffer<AnimationToProcessComponent>(body);
            LayerMotions.Collect(layers.AsSpan(), motions);
            ref var rig = ref definitions[body].rigBlob.Value;
            var pose = RigPoser.Rest(ref rig, store.Buffer<PinchComponent>(body).AsSpan());
            RigPoser.Play(ref rig, motions.AsSpan(), pose);
            var places = poses[body].Places;
            RigPoser.Place(ref rig, pose, places);
            var (looks, hasLimbs) = (aims.IsEnabled(body), limbs.IsEnabled(body));
            if (!looks && !hasLimbs)
                return;
            var made = new RigPose(ref rig, pose, places);
            // One who is carried is where he was in the last frame.
            var world = attached[body].depth == 0 ? transforms[body].Matrix : worlds[body].Value;
            if (looks)
                RigLooks.Aim(made, aims[body], store.Buffer<AimIKAffectedBoneComponent>(body).AsSpan(), world);
            if (hasLimbs)
                RigLimbs.Lead(made, ref hips[body], store.Buffer<TwoBoneIKComponent>(body).AsSpan(), motions.AsSpan(), world);
        }
    }
}
