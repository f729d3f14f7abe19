/*
 * Gives each body with renderers and a living mesh its own stretch of one matrix array, then fills
 * the stretches in a job. OnUpdate lays them out: first SkinMatrices.Before entries for where the
 * body is, then a matrix for each bone. Bend walks up the bodies this one hangs on, lets Find
 * match the bones of the mesh to bones of their rigs, and multiplies poses with bind poses. Last,
 * the renderers get the world matrix, the bounds and the start of the stretch, which the next run
 * reads as the previous ones.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Bends the meshes of bodies as their bones stand, and puts them where the bodies are, just before they are drawn.</summary>
[InGroup(typeof(PresentationUpdateGroup))]
public sealed class AnimationApplicationSystem : EntitySystem
{
    const int Batch = 8;

    /// <summary>
    /// First is the index of the body's first bone matrix, behind its SkinMatrices.Before entries.
    /// </summary>
    readonly List<(Entity Body, int First)> bodies = [];
    EntityQuery all = null!;

    protected override void OnCreate() => all = Store.Query().All<ECSModelComponent, AnimatedSkinnedMeshComponent, RigPoseComponent, LinkedGroup>().Build();

    protected override void OnUpdate()
    {
        World.GetExisting<ECSModelPlaceSystem>()?.Catch();
        bodies.Clear();
        var count = 0;
        foreach (var chunk in all)
        {
            var skins = chunk.Column<AnimatedSkinnedMeshComponent>();
            foreach (var i in chunk)
            {
                // Bend takes the first renderer and reads the mesh without asking, so bodies that
                // lack either must stay out.
                if (chunk.Buffer<LinkedGroup>(i).Length == 0 || !skins[i].boneInfos.IsAlive)
                    continue;
                var first = count + SkinMatrices.Before;
                bodies.Add((chunk.Entities[i], first));
                // A mesh without bones still takes one matrix. With B for Before, bodies of 30 and
                // 0 bones start at B and 2B + 30, and count ends at 2B + 31.
                count = first + Math.Max(skins[i].boneInfos.Value.bones.Length, 1);
            }
        }
        Jobs.ScheduleFor(new Bend(Store, bodies, SkinMatrices.Begin(count)), bodies.Count, Batch);
    }

    readonly struct Bend(EntityStore store, List<(Entity Body, int First)> bodies, SkinMatrix[] into) : IForJob
    {
        readonly Lookup<AnimatedSkinnedMeshComponent> skins = store.Lookup<AnimatedSkinnedMeshComponent>();
        readonly Lookup<RigDefinitionComponent> rigs = store.Lookup<RigDefinitionComponent>();
        readonly Lookup<RigPoseComponent> poses = store.Lookup<RigPoseComponent>();
        readonly Lookup<AttachBoneComponent> attached = store.Lookup<AttachBoneComponent>();
        readonly Lookup<LocalTransform> places = store.Lookup<LocalTransform>();
        readonly Lookup<ECSModelComponent> models = store.Lookup<ECSModelComponent>();
        readonly Lookup<LocalToWorld> worlds = store.Lookup<LocalToWorld>();
        readonly Lookup<WorldRenderBounds> bounds = store.Lookup<WorldRenderBounds>();
        readonly Lookup<SkinPlace> skinPlaces = store.Lookup<SkinPlace>();

        public void Execute(int index)
        {
            var (body, first) = bodies[index];
            // The bones of what it hangs on move it, too: those of heads and hair mostly belong to somebody else.
            Span<Entity> carriers = stackalloc Entity[attached[body].depth + 1];
            // Each way leads from a carrier's space into that of the body: link by link it undoes
            // the place of the carrying bone times the carried one's own transform.
            Span<Matrix4x4> ways = stackalloc Matrix4x4[carriers.Length];
            (carriers[0], ways[0]) = (body, Matrix4x4.Identity);
            // The walk ends at the first link to nobody, so count may stay below the length of the
            // spans.
            var count = 1;
            for (; count < carriers.Length && attached[carriers[count - 1]] is var on && on.model != default; count++)
                (carriers[count], ways[count]) = (on.model, ways[count - 1] * (poses[on.model].Places[on.boneIndex] * places[carriers[count - 1]].Matrix).Inverse);
            ref var skin = ref skins[body];
            var bones = skin.boneInfos.Value.bones.AsSpan();
            var movers = store.Buffer<SkinBoneComponent>(body);
            // Find may refill the buffer, so the span over it is taken only afterwards.
            Find(ref skin, carriers[..count], movers);
            var bonesOf = movers.AsSpan();
            var matrices = into.AsSpan(first, Math.Max(bones.Length, 1));
            var own = poses[body].Places;
            for (var i = 0; i < bones.Length; i++)
            {
                var (depth, mover) = bonesOf[i];
                // Vertices of a bone that is nowhere go with the whole body.
                if (depth < 0)
                    matrices[i] = bones[i].bindPose;
                else if (depth == 0)
                    SkinMatrix.Multiply(own[mover], bones[i].bindPose, out matrices[i]);
                else
                    SkinMatrix.Multiply(ways[depth] * poses[carriers[depth]].Places[mover], bones[i].bindPose, out matrices[i]);
            }
            // The one matrix reserved for a mesh without bones lets it go rigidly with the body;
            // the bounds below need it as well.
            if (bones.IsEmpty)
                matrices[0] = new(Matrix4x4.Identity);
            ref var world = ref worlds[body];
            // Meshes of heads and hats may lie where they are on a body at rest. Their bones know.
            var around = models[body].bounds.In(world.Value * matrices[0].Whole);
            // The first renderer speaks for all. Its world matrix and skin place hold the previous
            // values until the loop below overwrites them, so both are read before it. A matrix
            // not yet written has an M33 of 0.
            var renderers = store.Buffer<LinkedGroup>(body).AsSpan();
            // Who has just come has not moved.
            SkinMatrices.Place(into.AsSpan(first - SkinMatrices.Before), world.Value, worlds[renderers[0].Value].Value is { M33: not 0 } last ? last : world.Value);
            SkinMatrices.KeepLast(first, matrices.Length, skinPlaces[renderers[0].Value].First);
            foreach (var renderer in renderers)
                (worlds[renderer.Value], bounds[renderer.Value].Value, skinPlaces[renderer.Value].First) = (world, around, first);
        }

        /// <summary>Looks only when it has another mesh or hangs on others.</summary>
        void Find(ref AnimatedSkinnedMeshComponent skin, ReadOnlySpan<Entity> carriers, DynamicBuffer<SkinBoneComponent> movers)
        {
            // The key covers the mesh and the carriers in their order. Comparing the length as
            // well gets an empty buffer filled even if the keys happen to agree.
            ref var mesh = ref skin.boneInfos.Value;
            var now = new HashCode();
            now.Add(mesh.hash);
            foreach (var carrier in carriers)
                now.Add(carrier);
            if (now.ToHashCode() is var key && key == skin.foundFor && movers.Length == mesh.bones.Length)
                return;
            skin.foundFor = key;
            movers.Clear();
            foreach (ref var bone in mesh.bones.AsSpan())
            {
                var mover = new SkinBoneComponent(-1, 0);
                // The nearest rig wins, beginning with the body's own. A bone missing there but
                // found at 12 in the rig it hangs on becomes (1, 12); one found nowhere keeps -1.
                for (var depth = 0; depth < carriers.Length && mover.Depth < 0; depth++)
                    if (rigs[carriers[depth]].rigBlob.Value.IndexOf(bone.hash) is >= 0 and var found)
                        mover = new(depth, found);
                movers.Add(mover);
            }
        }
    }
}
