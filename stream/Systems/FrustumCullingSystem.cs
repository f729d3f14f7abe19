/*
 * Tests the bounding sphere of raw, persistent objects against the camera planes and asks
 * CullingSystem whether they are hidden. The enabled bit of HizCullComponent keeps the last
 * answer, and differences from it go into GlobalParameters.FrustumChangeMap as uuid and new
 * visibility. The map exists from OnCreate to OnDestroy and is emptied before each new pass.
 */
using Orvex.Core;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Tells which objects with a template of their own came into the camera's view, and which left it.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(CullingSystem))]
public sealed class FrustumCullingSystem : EntitySystem
{
    EntityQuery query_ = null!;

    protected override void OnCreate()
    {
        query_ = Keep(Store.Query().All<RawComponent, InfoComponent, SphereBoundsComponent, PersistentComponent>().Present<HizCullComponent>());
        GlobalParameters.FrustumChangeMap = [];
    }

    protected override void OnUpdate()
    {
        if (!StreamingQuarnSetup.PlanesValid)
            return;
        var changed = GlobalParameters.FrustumChangeMap!;
        changed.Clear();
        foreach (var chunk in query_)
            foreach (var i in chunk)
            {
                var uuid = chunk.Column<InfoComponent>()[i].Uuid;
                // CullingSystem is asked only about spheres that passed the plane test.
                var isVisible = IsInView(chunk.Column<SphereBoundsComponent>()[i]) && !CullingSystem.IsHidden(uuid, true);
                if (chunk.IsEnabled<HizCullComponent>(i) == isVisible)
                    continue;
                chunk.SetEnabled<HizCullComponent>(i, isVisible);
                changed.TryAdd(uuid, isVisible);
            }
    }

    static bool IsInView(in SphereBoundsComponent sphere)
    {
        // One plane with the whole sphere behind it is enough: at radius 3 a distance of -3 is
        // out, while -2.9 still counts as in view.
        foreach (var plane in StreamingQuarnSetup.Planes)
            if (plane.DistanceTo(sphere.Center) <= -sphere.Radius)
                return false;
        return true;
    }

    protected override void OnDestroy() => GlobalParameters.FrustumChangeMap = null;
}
