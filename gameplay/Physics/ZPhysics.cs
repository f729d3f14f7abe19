/*
 * Holds what the game's physics queries share: the scene, the layer masks, the slope rule, the
 * fallback radius and the casts straight down. The settings and the scene are fetched at each use,
 * while the masks are worked out once when the class is initialised.
 */
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>What the game asks of its physics scene: rays and sweeps, ground, steps, cliffs and water.</summary>
public static partial class ZPhysics
{
    public const float SphereCastRadiusDefault = 0.25f;

    /// <summary>
    /// Must stay above BlockLayerMask and SelectTargetMask: static fields are set in the order they
    /// are written, and both build on this value.
    /// </summary>
    public static readonly int GroundLayerMask = ZLayerUtils.LAYER_MASK_DEFAULT | ZLayerUtils.LAYER_MASK_BLOCK | ZLayerUtils.LAYER_MASK_WATER
        | ZLayerUtils.LAYER_MASK_SMALL_OBJECT | ZLayerUtils.LAYER_MASK_CAMERA;

    public static readonly int BlockLayerMask = GroundLayerMask | ZLayerUtils.LAYER_MASK_AIRWALL;

    public static readonly int SelectTargetMask = GroundLayerMask | ZLayerUtils.LAYER_MASK_BOSS | ZLayerUtils.LAYER_MASK_MONSTER | ZLayerUtils.LAYER_MASK_SCENE_OBJECT;

    public static readonly int EntityLayerMask = ZLayerUtils.LAYER_MASK_PLAYER | ZLayerUtils.LAYER_MASK_CHARACTER | ZLayerUtils.LAYER_MASK_BOSS
        | ZLayerUtils.LAYER_MASK_MONSTER | ZLayerUtils.LAYER_MASK_FIELD | ZLayerUtils.LAYER_MASK_SCENE_OBJECT;

    /// <summary>What somebody stands on lies this much higher than the ground.</summary>
    static readonly Vector3 StickGroundRaiseUpDis = new(0, 0.001f, 0);

    static Global global => ZGlobalMgr<Global>.Instance;
    internal static PhysxScene? Scene => PhysxContext.DefaultScene;

    /// <summary>How far the steepest ground rises on a way.</summary>
    public static float CalcMaxYOffsetByDistance(float horDistance) => MathF.Tan(global.MoveSlopeLimit * Mathf.Deg2Rad) * horDistance;

    /// <summary>
    /// Exactly at the limit is too steep, which agrees with Sweep.Blocks, where the limit itself
    /// blocks.
    /// </summary>
    static bool IsWalkable(Vector3 normal) => Vector3.Angle(normal, Vector3.Up) < global.MoveSlopeLimit;
    static float RadiusOr(float radius) => Mathf.Approximately(radius, 0) ? SphereCastRadiusDefault : radius;

    static bool RayDown(Vector3 from, float length, int mask, out RaycastHit hit) => PhysxExt.Raycast(Scene, from, Vector3.Down, mask, length, out hit);
    /// <summary>
    /// The hit's distance is how far the ball's centre sank, so its lowest point comes to rest at
    /// that distance plus the radius below from.
    /// </summary>
    static bool SphereDown(Vector3 from, float radius, float length, int mask, out RaycastHit hit) => PhysxExt.SphereCast(Scene, from, Vector3.Down, mask, length, radius, out hit);
}
