/*
 * Turns each body's local place into its LocalToWorld in passes by attachment depth, so that a
 * parent's matrix is ready before a child multiplies its bone place and own matrix onto it.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Puts bodies where they belong in the world, those first that others hang on.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(DynamicboneSystem))]
public sealed class ECSModelPlaceSystem : EntitySystem
{
    EntityQuery bodies = null!;

    protected override void OnCreate() => bodies = Store.Query().All<ECSModelComponent, LocalTransform, AttachBoneComponent, LocalToWorld>().Build();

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
                    // Pass 0 looks at the depth of all bodies and so finds the deepest; a sword at
                    // depth 2 on a rider at depth 1 makes three passes.
                    deepest = Math.Max(deepest, parents[i].depth);
                    if (parents[i].depth != depth)
                        continue;
                    worlds[i].Value = depth == 0 ? places[i].Matrix
                        : Store.Get<LocalToWorld>(parents[i].model).Value * Store.Lookup<RigPoseComponent>()[parents[i].model].Places[parents[i].boneIndex] * places[i].Matrix;
                }
            }
    }

    /// <summary>Late updates move bodies, too.</summary>
    internal void Catch()
    {
        if (ECSModelResourceManager.syncData.syncPlaceList.Count == 0)
            return;
        // Moves must reach LocalTransform first, because OnUpdate builds the matrices from it.
        World.GetExisting<ECSModelSyncSystem>()!.MoveBodies();
        OnUpdate();
    }
}
