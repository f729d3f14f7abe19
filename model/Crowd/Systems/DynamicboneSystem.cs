/*
 * Gathers the bodies with springs into a list and runs a job over them that moves their chains by
 * the time step. For a body, the job first collects collision shapes, its own and then those of
 * the bodies it hangs on. It then hands each chain, with its share of shapes and spring bones, to
 * RigSprings. World matrices are built anew from local ones, because ECSModelPlaceSystem writes
 * LocalToWorld only after this system.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Lets hair and cloth swing once the clips have moved all bodies. Those that nobody sees begin anew later.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(AnimationProcessSystem))]
public sealed class DynamicboneSystem : EntitySystem
{
    const int Batch = 4;

    readonly List<Entity> bodies = [];
    EntityQuery all = null!;

    protected override void OnCreate() => all = Store.Query().All<ECSModelComponent, RigPoseComponent, DynamicboneComponent>().Build();

    protected override void OnUpdate()
    {
        bodies.Clear();
        foreach (var chunk in all)
            foreach (var i in chunk)
                bodies.Add(chunk.Entities[i]);
        Jobs.ScheduleFor(new Swing(Store, bodies, Time.DeltaTime), bodies.Count, Batch);
    }

    readonly struct Swing(EntityStore store, List<Entity> bodies, float dt) : IForJob
    {
        readonly Lookup<RigDefinitionComponent> definitions = store.Lookup<RigDefinitionComponent>();
        readonly Lookup<RigPoseComponent> poses = store.Lookup<RigPoseComponent>();
        readonly Lookup<CullAnimationsTag> culled = store.Lookup<CullAnimationsTag>();
        readonly Lookup<AttachBoneComponent> attached = store.Lookup<AttachBoneComponent>();
        readonly Lookup<LocalTransform> transforms = store.Lookup<LocalTransform>();

        public void Execute(int index)
        {
            var body = bodies[index];
            var chains = store.Buffer<DynamicbonejobComponent>(body).AsSpan();
            if (culled.Has(body) && culled.IsEnabled(body))
            {
                foreach (ref var one in chains)
                    one.chain.Stop();
                return;
            }
            var world = WorldOf(body);
            var pose = poses[body].Places;
            // Room for the body itself, for each of the bodies above it, and once more for the
            // copies that Choose puts at the end: with depth 1 that is 3 times MostColliders.
            Span<SpringCollider> shapes = stackalloc SpringCollider[DynamicboneBlob.MostColliders * (attached[body].depth + 2)];
            var own = Shapes(body, world, shapes);
            var count = own;
            // Hair keeps off those who wear it, too.
            for (var on = attached[body].model; on != default; on = attached[on].model)
                count += Shapes(on, WorldOf(on), shapes[count..]);
            // The spring bones of all chains lie in one buffer in chain order, so each chain takes
            // its particleCount from the front and leaves the rest to the next.
            var bones = store.Buffer<SpringBone>(body).AsSpan();
            foreach (ref var one in chains)
            {
                var near = one.colliders == DynamicbonejobComponent.AllColliders ? shapes[..count] : Choose(one.colliders, shapes, own, count);
                RigSprings.Swing(ref definitions[body].rigBlob.Value, pose, world, ref one, bones[..one.particleCount], near, dt);
                bones = bones[one.particleCount..];
            }
        }

        /// <summary>The named ones of the body itself go behind those of its wearers.</summary>
        static Span<SpringCollider> Choose(uint named, Span<SpringCollider> shapes, int own, int count)
        {
            // With own 2, count 5 and named binary 10, shape 1 is copied to slot 5 and slots 2 to
            // 5 are returned. The next chain overwrites the copies, so a result holds only until
            // the next call.
            for (var i = 0; i < own; i++)
                if ((named & 1u << i) != 0)
                    shapes[count++] = shapes[i];
            return shapes[own..count];
        }

        int Shapes(Entity body, in Matrix4x4 world, Span<SpringCollider> into)
        {
            var pose = poses[body].Places;
            var colliders = store.Buffer<ColliderTransformBuffer>(body).AsSpan();
            // Keeps the buffer's order, since bit i of a chain's colliders stands for slot i.
            for (var i = 0; i < colliders.Length; i++)
                into[i] = colliders[i].colliderInfo.In(world * pose[colliders[i].colliderTrans]);
            return colliders.Length;
        }

        /// <summary>Of this frame, also for hair on a head.</summary>
        Matrix4x4 WorldOf(Entity body)
        {
            var world = transforms[body].Matrix;
            for (var on = attached[body]; on.model != default; on = attached[on.model])
                world = transforms[on.model].Matrix * poses[on.model].Places[on.boneIndex] * world;
            return world;
        }
    }
}
