/*
 * Sweeps a box through a scene for callers with loose values instead of a QueryCastInfo. Cast
 * packs origin, direction, mask, range and flags, and the scene's own BoxCast or BoxCastAll does
 * the search. The three pairs differ only in what is added to the trigger flag: nothing,
 * IgnoreDynamic or IgnoreStatic.
 */
namespace ZPhysx;

public static partial class PhysxSceneExtension
{
    /// <summary>
    /// The call inside binds to the interface method and not to this one, because its first
    /// argument is a QueryCastInfo.
    /// </summary>
    public static bool BoxCast<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Vector3 halfSize, Quaternion orientation, out RaycastHit hit) where TScene : IPhysxScene
    {
        // Set first, because with a null scene the && stops before anything writes the out
        // argument.
        hit = default;
        return scene != null && scene.BoxCast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger)), halfSize, orientation, out hit);
    }

    /// <summary>
    /// A null scene gives 0 and leaves the span as it was, so read only as many entries as the
    /// result says.
    /// </summary>
    public static int BoxCastAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Vector3 halfSize, Quaternion orientation, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.BoxCastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger)), halfSize, orientation, hits) ?? 0;

    public static bool BoxCastStatic<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Vector3 halfSize, Quaternion orientation, out RaycastHit hit) where TScene : IPhysxScene
    {
        hit = default;
        // The flags add up: with queryTrigger true the query carries both QueryTrigger and
        // IgnoreDynamic.
        return scene != null && scene.BoxCast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic), halfSize, orientation, out hit);
    }

    public static int BoxCastStaticAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Vector3 halfSize, Quaternion orientation, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.BoxCastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic), halfSize, orientation, hits) ?? 0;

    public static bool BoxCastDynamic<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Vector3 halfSize, Quaternion orientation, out RaycastHit hit) where TScene : IPhysxScene
    {
        hit = default;
        return scene != null && scene.BoxCast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic), halfSize, orientation, out hit);
    }

    public static int BoxCastDynamicAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Vector3 halfSize, Quaternion orientation, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.BoxCastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic), halfSize, orientation, hits) ?? 0;
}
