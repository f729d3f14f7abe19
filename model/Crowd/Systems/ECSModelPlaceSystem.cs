using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Puts bodies where they belong in the world, those first that others hang on, and with them what draws them.</summary>
[InGroup(typeof(SimulationGroup), Last = true)]
public sealed class ECSModelPlaceSystem : EntitySystem
{
    EntityQuery bodies = null!, renderers = null!;

    protected override void OnCreate()
    {
        bodies = Store.Query().All<ECSModelComponent, LocalTransform, AttachBoneComponent, LocalToWorld>().Build();
        renderers = Store.Query().All<AnimatedRendererComponent, LocalToWorld, RenderBounds, WorldRenderBounds>().Build();
    }

    protected override void OnUpdate()
    {
        for (int depth = 0, deepest = 0; depth <= deepest; depth++)
            foreach (var chunk in bodies)
            {
                var places = chunk.Column<LocalTransform>();
                var parents = chunk.Column<AttachBoneComponent>();
                var worlds = chunk.Column<LocalToWorld>();
                foreach (var i in chunk)
                {
                    deepest = Math.Max(deepest, parents[i].depth);
                    if (parents[i].depth != depth)
                        continue;
                    worlds[i].Value = depth == 0 ? places[i].Matrix
                        : Store.Get<LocalToWorld>(parents[i].model).Value * BonePlaces.Find(Store, parents[i].model, parents[i].boneIndex) * places[i].Matrix;
                }
            }
        Jobs.ScheduleParallel(new FollowBody { Bodies = Store.Lookup<LocalToWorld>() }, renderers);
    }

    struct FollowBody : IChunkJob
    {
        public Lookup<LocalToWorld> Bodies;

        public readonly void Execute(in Chunk chunk, int chunkIndex)
        {
            var bodies = chunk.Column<AnimatedRendererComponent>();
            var worlds = chunk.Column<LocalToWorld>();
            var own = chunk.Column<RenderBounds>();
            var bounds = chunk.Column<WorldRenderBounds>();
            foreach (var i in chunk)
            {
                worlds[i] = Bodies[bodies[i].animatorEntity];
                bounds[i].Value = own[i].Value.In(worlds[i].Value);
            }
        }
    }
}
