using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Puts bodies where they belong in the world, those first that others hang on.</summary>
[InGroup(typeof(PreLateUpdateGroup))]
public sealed class ECSModelPlaceSystem : EntitySystem
{
    EntityQuery bodies = null!;

    protected override void OnCreate() => bodies = Store.Query().All<ECSModelComponent, LocalTransform, AttachBoneComponent, LocalToWorld>().Build();

    protected override void OnUpdate()
    {
        Move();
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
                        : Store.Get<LocalToWorld>(parents[i].model).Value * Store.Lookup<RigPoseComponent>()[parents[i].model].Places[parents[i].boneIndex] * places[i].Matrix;
                }
            }
    }

    /// <summary>Late updates move bodies, too.</summary>
    internal void Catch()
    {
        if (ECSModelResourceManager.syncData.syncPlaceList.Count > 0)
            OnUpdate();
    }

    /// <summary>Who is still to come, or to change what he hangs on, goes there with the next frame.</summary>
    void Move()
    {
        var (asked, places, waiting) = (ECSModelResourceManager.syncData, Store.Lookup<LocalTransform>(), 0);
        var moved = CollectionsMarshal.AsSpan(asked.syncPlaceList);
        foreach (var model in moved)
            if (model.IsGone)
                continue;
            else if (model.entity == default || asked.syncAttachBoneMap.Count > 0 && asked.syncAttachBoneMap.ContainsKey(model.uid))
                moved[waiting++] = model;
            else
            {
                model.Moved.ApplyTo(ref places[model.entity]);
                model.Moved = default;
            }
        CollectionsMarshal.SetCount(asked.syncPlaceList, waiting);
    }
}
