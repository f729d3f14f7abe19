using VeltEngine;
using ZPhysx.Easy;

namespace Orvex.ZGame;

// Where on a body a blow lands.
partial class ZHitMgr
{
    /// <param name="squaredDistance">from the blow, to choose among parts of a body</param>
    public static Vector3 CalculateBeHitPos(ZEntity? attacker, ZEntity target, Vector3 hitPos, HitData? hitData, Collider? collider, out float squaredDistance, float hitScale)
    {
        var point = target.IsBodyPart && collider != null ? collider.Bounds.Center
            : target.GetLocalAttrVirtualPos() + Vector3.Up * ((target.Model?.GetAttrLogicHeight() ?? 0) * 0.5f);
        squaredDistance = (hitPos - point).SquaredLength;
        return point;
    }
}
