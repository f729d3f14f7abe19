/*
 * Shoots a ray through a scene, for the first answer or for a span of hits. Each method packs its
 * loose arguments with Cast and leaves the search to the scene's Raycast or RaycastAll. Static
 * forms add IgnoreDynamic to the trigger flag, and dynamic forms add IgnoreStatic.
 */
namespace ZPhysx;

public static partial class PhysxSceneExtension
{
    public static bool Raycast<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, out RaycastHit hit) where TScene : IPhysxScene
    {
        // A null scene skips the call that would fill hit, so it needs a value before the return.
        hit = default;
        return scene != null && scene.Raycast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger)), out hit);
    }

    /// <summary>
    /// The result is 0 both for a missing scene and for a ray that meets nothing; the caller cannot
    /// tell them apart here.
    /// </summary>
    public static int RaycastAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.RaycastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger)), hits) ?? 0;

    public static bool RaycastStatic<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, out RaycastHit hit) where TScene : IPhysxScene
    {
        hit = default;
        // IgnoreDynamic joins the trigger flag by OR, so choosing static actors does not undo the
        // choice about triggers.
        return scene != null && scene.Raycast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic), out hit);
    }

    public static int RaycastStaticAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.RaycastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic), hits) ?? 0;

    public static bool RaycastDynamic<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, out RaycastHit hit) where TScene : IPhysxScene
    {
        hit = default;
        return scene != null && scene.Raycast(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic), out hit);
    }

    /// <summary>
    /// The direction goes on as given; nothing here normalises it.
    /// </summary>
    public static int RaycastDynamicAll<TScene>(this TScene? scene, Vector3 originPosition, Vector3 direction, QueryMask queryMask, float maxDistance, bool queryTrigger, Span<RaycastHit> hits) where TScene : IPhysxScene =>
        scene?.RaycastAll(Cast(originPosition, direction, queryMask, maxDistance, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic), hits) ?? 0;
}
