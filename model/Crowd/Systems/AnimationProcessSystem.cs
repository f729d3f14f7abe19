/*
 * Collects all rigged bodies and works on each in a job. Execute first tells clip events and
 * applies root motion, which unseen bodies may need too, and only then builds the pose: rest,
 * clips, places of the bones. Aim, limbs, chain and override follow as corrections on that pose.
 * The finished places stay in RigPoseComponent, where AnimationApplicationSystem reads them; a
 * body that is skipped keeps its old ones.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Poses bodies as their clips have it. Whole bodies are shared out among the threads.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(FillAnimationsFromControllerSystem))]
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
        readonly Lookup<CullAnimationsTag> culled = store.Lookup<CullAnimationsTag>();
        readonly Lookup<RigDefinitionComponent> definitions = store.Lookup<RigDefinitionComponent>();
        readonly Lookup<RigPoseComponent> poses = store.Lookup<RigPoseComponent>();
        readonly Lookup<AimIKComponent> aims = store.Lookup<AimIKComponent>();
        readonly Lookup<TwoBoneIKComponent> limbs = store.Lookup<TwoBoneIKComponent>();
        readonly Lookup<BodyIKComponent> hips = store.Lookup<BodyIKComponent>();
        readonly Lookup<AttachBoneComponent> attached = store.Lookup<AttachBoneComponent>();
        readonly Lookup<LocalTransform> transforms = store.Lookup<LocalTransform>();
        readonly Lookup<AnimationEventComponent> told = store.Lookup<AnimationEventComponent>();
        readonly Lookup<FABRIKComponent> chains = store.Lookup<FABRIKComponent>();
        readonly Lookup<OverrideTransformIKComponent> taken = store.Lookup<OverrideTransformIKComponent>();
        readonly Lookup<LocalToWorld> worlds = store.Lookup<LocalToWorld>();

        public void Execute(int index)
        {
            var body = rigs[index];
            var isUnseen = culled.Has(body) && culled.IsEnabled(body);
            ref var definition = ref definitions[body];
            // An unseen body is left out altogether only if its clips neither move it nor have
            // events to tell. Otherwise it goes on as far as the second check.
            if (isUnseen && !definition.applyRootMotion && !told.Has(body))
                return;
            var motions = store.Buffer<AnimationToProcessComponent>(body);
            if (told.Has(body))
                ClipEvents.Tell(dt, motions.AsSpan(), store.Buffer<PreviousProcessedAnimationComponent>(body), store.Buffer<AnimationEventComponent>(body));
            ref var rig = ref definition.rigBlob.Value;
            // This comes before the second check, so that a body moved by its clips gets on even
            // while unseen, and before world is built, so that a body nobody carries is corrected
            // from its new place.
            if (definition.applyRootMotion)
                Take(ref transforms[body], RigPoser.StepOf(ref rig, motions.AsSpan(), store.Buffer<RootMotionAnimationStateComponent>(body)));
            if (isUnseen)
                return;
            var pose = RigPoser.Rest(ref rig, store.Buffer<PinchComponent>(body).AsSpan());
            RigPoser.Play(ref rig, motions.AsSpan(), pose, definition.applyRootMotion);
            var places = poses[body].Places;
            RigPoser.Place(ref rig, pose, places);
            // Aim and limbs go by their enabled bit, chain and override by whether the component
            // is there. With none of the four the pose is done.
            var (looks, hasLimbs, hasChain, isLed) = (aims.IsEnabled(body), limbs.IsEnabled(body), chains.Has(body), taken.Has(body));
            if (!looks && !hasLimbs && !hasChain && !isLed)
                return;
            var made = new AnimationDynamicboneStream(ref rig, pose, places);
            // One who is carried is where he was in the last frame.
            var world = attached[body].depth == 0 ? transforms[body].Matrix : worlds[body].Value;
            // The corrections run one after another over the same pose and places, so their order
            // counts.
            if (looks)
                RigLooks.Aim(made, ref aims[body], store.Buffer<AimIKAffectedBoneComponent>(body).AsSpan(), world);
            if (hasLimbs)
                RigLimbs.Lead(made, ref hips[body], store.Buffer<TwoBoneIKComponent>(body).AsSpan(), motions.AsSpan(), world, worlds[body].Value);
            // Targets stand in the world; the inverse brings them into the space of the body. If
            // the target has no LocalToWorld, the correction is left out.
            if (hasChain && worlds.Has(chains[body].target))
                RigChains.Reach(made, chains[body], world.Inverse.MultiplyPoint3x4(worlds[chains[body].target].Value.GetColumn(3)));
            if (isLed && worlds.Has(taken[body].target))
                RigChains.Lead(made, taken[body], world.Inverse * worlds[taken[body].target].Value);
        }

        /// <summary>
        /// The step is in the body's own space, so size and rotation act on it before it is added.
        /// Unrotated at x = 10 with scale 2, a step of 0.5 along x leads to 11.
        /// </summary>
        static void Take(ref LocalTransform body, in LocalTransform step) => body = new()
        {
            Position = body.Position + body.Rotation * Vector3.Scale(body.Scale, step.Position),
            Rotation = body.Rotation * step.Rotation,
            Scale = Vector3.Scale(body.Scale, step.Scale),
        };
    }
}
