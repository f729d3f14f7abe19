/*
 * Sweeps a capsule, given by the centres of its two caps, through a scene. The public methods only
 * choose the flags and pass on to two private helpers, one for a single hit and one for a span of
 * hits. The helpers turn the two centres into the middle, height and rotation that the scene
 * wants, and sweep a sphere instead when the centres coincide.
 */
namespace ZPhysx;

public static partial class PhysxSceneExtension
{
    /// <summary>
    /// The seventh argument is a SceneQueryFlag here and not a bool, which makes the call bind to
    /// the private helper instead of to this method again.
    /// </summary>
    public static bool CapsuleCast<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, out RaycastHit hit) where TScene : IPhysxScene =>
        CapsuleCast(scene, upperCenter, lowerCenter, direction, queryMask, maxDistance, Flag(queryTrigger), radius, out hit);

    public static int CapsuleCastAll<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        CapsuleCastAll(scene, upperCenter, lowerCenter, direction, queryMask, maxDistance, Flag(queryTrigger), radius, hits);

    public static bool CapsuleCastStatic<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, out RaycastHit hit) where TScene : IPhysxScene =>
        CapsuleCast(scene, upperCenter, lowerCenter, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic, radius, out hit);

    public static int CapsuleCastStaticAll<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        CapsuleCastAll(scene, upperCenter, lowerCenter, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic, radius, hits);

    public static bool CapsuleCastDynamic<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, out RaycastHit hit) where TScene : IPhysxScene =>
        CapsuleCast(scene, upperCenter, lowerCenter, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic, radius, out hit);

    public static int CapsuleCastDynamicAll<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        CapsuleCastAll(scene, upperCenter, lowerCenter, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic, radius, hits);

    /// <summary>
    /// All three single-hit forms end here, so a change to the geometry reaches them together.
    /// </summary>
    static bool CapsuleCast<TScene>(TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 direction, QueryMask queryMask, float maxDistance, SceneQueryFlag flag, float radius, out RaycastHit hit) where TScene : IPhysxScene
    {
        // The early return and the caller both need a value in hit, even when no scene was asked.
        hit = default;
        if (scene == null)
            return false;
        // The sweep starts from the middle of the capsule, not from a cap: centres (4, 0, 0) and
        // (1, 0, 0) give (2.5, 0, 0).
        var info = Cast((upperCenter + lowerCenter) / 2, direction, queryMask, maxDistance, flag);
        // For those centres and radius 1, Lies gives height 3 + 2 = 5 and no turn, as the axis is
        // X already. With equal centres there is no axis to turn to, and the middle is the
        // sphere's centre.
        return Lies(upperCenter, lowerCenter, radius, out var height, out var rotation)
            ? scene.CapsuleCast(info, radius, height, rotation, out hit)
            : scene.SphereCast(info, radius, out hit);
    }

    static int CapsuleCastAll<TScene>(TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 direction, QueryMask queryMask, float maxDistance, SceneQueryFlag flag, float radius, Span<RaycastHit> hits) where TScene : IPhysxScene
    {
        // Nothing is written to the span in this case.
        if (scene == null)
            return 0;
        var info = Cast((upperCenter + lowerCenter) / 2, direction, queryMask, maxDistance, flag);
        return Lies(upperCenter, lowerCenter, radius, out var height, out var rotation)
            ? scene.CapsuleCastAll(info, radius, height, rotation, hits)
            : scene.SphereCastAll(info, radius, hits);
    }
}
