using Orvex.Utility;

namespace Orvex.ZGame;

// Water near an entity, felt from above its head.
public static partial class ZEntityHelper
{
    /// <summary>The surface below the head of an entity that stands at a place.</summary>
    /// <param name="extDetectDis">how much deeper than usual to look</param>
    /// <param name="checkTerrainType">water is only where the ground is a bed of water; never asked for the player</param>
    public static bool TryGetWaterPoint(ZEntity host, Vector3 pos, out Vector3 stickWaterPos, float extDetectDis = 0, bool checkTerrainType = true)
    {
        var height = HeightOf(host) + Global.SwimRayRootUpOffsetToHead;
        return ZPhysics.TryGetWaterPoint(pos + Vector3.Up * height, height + Global.SwimRayLength + extDetectDis, out stickWaterPos, 0, checkTerrainType && IsGroundAsked(host));
    }

    /// <param name="disToWater">from the surface up to the place</param>
    public static bool TryGetWaterDepthAndDisToWater(ZEntity host, Vector3 pos, out float depth, out float disToWater, out Vector3 waterNormal)
    {
        var head = HeightOf(host);
        var room = Global.SwimRayRootUpOffsetToHead;
        if (ZPhysics.CheckCollideRayCast(pos + Vector3.Up * head, Vector3.Up, ZPhysics.GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER, room, out var ceiling))
            room = ceiling.Distance;
        // Who falls has to find the water before he is in it.
        var fall = MathF.Max(0, -host.GetAttr<Vector3>(EAttrLocalType.EContextMoveRealSpeed).Y);
        return ZPhysics.TryGetWaterDepthAndDisToWater(pos, Global.SwimRayLength + fall, head + room, out depth, out disToWater, out waterNormal, 0, IsGroundAsked(host));
    }

    static bool IsGroundAsked(ZEntity host) => !host.IsPlayer && host.CtrlComp?.IsCheckTerrainType() != false;

    /// <summary>How high a body stands, by its table until it can be seen.</summary>
    public static float HeightOf(ZEntity host) =>
        host.Model is not { } model ? 0 : model.GetAttrGoNormalHeight() is > 0 and var height ? height : model.GetAttrLogicHeight();
}
