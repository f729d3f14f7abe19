/*
 * Sweeps a sphere through a scene, starting with its centre at originPosition. Cast gathers the
 * path, mask and flags, the radius travels beside them, and the scene's SphereCast or
 * SphereCastAll finds the hits. The plain, static and dynamic pairs share this path and differ
 * only in the flags.
 */
namespace ZPhysx;

public static partial class PhysxSceneExtension
{
    /// <summary>
    /// Being generic over TScene, it can call a scene that is a struct without boxing it.
    /// </summary>
    public static bool SphereCast<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, out RaycastHit hit) where TScene : IPhysxScene
    {
        // Gives hit a defined value for the case where the null test ends the expression early.
        hit = default;
        return scene != null && scene.SphereCast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger)), radius, out hit);
    }

    /// <summary>
    /// The lifted result is null only when the scene is, and ?? makes that 0.
    /// </summary>
    public static int SphereCastAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.SphereCastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger)), radius, hits) ?? 0;

    public static bool SphereCastStatic<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, out RaycastHit hit) where TScene : IPhysxScene
    {
        hit = default;
        // QueryCastInfo carries no shape, so the radius must be handed over separately.
        return scene != null && scene.SphereCast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic), radius, out hit);
    }

    public static int SphereCastStaticAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.SphereCastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic), radius, hits) ?? 0;

    public static bool SphereCastDynamic<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, out RaycastHit hit) where TScene : IPhysxScene
    {
        hit = default;
        return scene != null && scene.SphereCast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic), radius, out hit);
    }

    /// <summary>
    /// Only the returned count tells which entries are fresh, as a call without a scene clears
    /// nothing.
    /// </summary>
    public static int SphereCastDynamicAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, float radius, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.SphereCastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic), radius, hits) ?? 0;
}
