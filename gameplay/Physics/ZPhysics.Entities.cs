using ZPhysx;

namespace Orvex.ZGame;

public static partial class ZPhysics
{
    /// <summary>Whether something stands between two entities; false when they touch each other.</summary>
    public static bool CheckCollide(ZEntity host, ZEntity target, QueryMask layerMask)
    {
        Vector3 from = host.GetLocalAttrVirtualPos(), to = target.GetLocalAttrVirtualPos();
        var radius = host.Model?.ModelGoComp is { } body ? body.Radius * body.Scale.Y : 0;
        var gap = Vector3.Distance(from, to) - 2 * radius;
        if (gap <= 0)
            return false;
        radius = RadiusOr(radius);
        var direction = (to - from).Normalized;
        return Scene.SphereCast(from - direction * radius, direction, layerMask, gap + radius, PhysxExt.DefaultQueryTrigger, radius, out _);
    }
}
