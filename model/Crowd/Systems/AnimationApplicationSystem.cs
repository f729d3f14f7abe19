using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Bends the meshes of bodies as their bones stand, and puts them where the bodies are, just before they are drawn.</summary>
[InGroup(typeof(PresentationUpdateGroup))]
public sealed class AnimationApplicationSystem : EntitySystem
{
    const int Batch = 8;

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
                var renderers = chunk.Buffer<LinkedGroup>(i).AsSpan();
                if (renderers.IsEmpty || !skins[i].boneInfos.IsAlive)
                    continue;
                var first = count + 1;
                foreach (var renderer in renderers)
                    Store.Set(renderer.Value, new SkinPlace { First = first });
                bodies.Add((chunk.Entities[i], first));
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

        public void Execute(int index)
        {
            var (body, first) = bodies[index];
            var bones = skins[body].boneInfos.Value.bones.AsSpan();
            // Meshes of heads and hats may lie where they are on a body at rest. Their bones know.
            var middle = bones.IsEmpty ? Matrix4x4.Identity : Find(body, bones[0].hash) * bones[0].bindPose;
            into[first] = new(middle);
            for (var i = 1; i < bones.Length; i++)
                into[first + i] = new(Find(body, bones[i].hash) * bones[i].bindPose);
            ref var world = ref worlds[body];
            var around = models[body].bounds.In(world.Value * middle);
            var renderers = store.Buffer<LinkedGroup>(body).AsSpan();
            // Who has just come has not moved.
            into[first - 1] = new(worlds[renderers[0].Value].Value is { M33: not 0 } last ? last : world.Value);
            foreach (var renderer in renderers)
                (worlds[renderer.Value], bounds[renderer.Value].Value) = (world, around);
        }

        /// <summary>Heads and hair move also with the bones of what they hang on. Vertices of a bone that is nowhere go with the whole body.</summary>
        Matrix4x4 Find(Entity body, Hash128 bone)
        {
            var toBody = Matrix4x4.Identity;
            for (var at = body; at != default; at = attached[at].model)
            {
                if (rigs[at].rigBlob.Value.IndexOf(bone) is var found and >= 0)
                    return toBody * poses[at].Places[found];
                if (attached[at] is { model: var other } on && other != default)
                    toBody *= (poses[other].Places[on.boneIndex] * places[at].Matrix).Inverse;
            }
            return Matrix4x4.Identity;
        }
    }
}
