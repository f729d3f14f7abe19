/*
 * Tells whether a resting sphere, box or capsule touches colliders in a scene, or lists their
 * handles. The forms without a span return a bool and accept any IPhysxScene; those with a span
 * return a count and need an IPhysxScene of the matching handle type. Spheres and boxes go to the
 * scene nearly as they come, while capsules come as two cap centres and pass through Lies first.
 * Flag turns queryTrigger into a query flag, to which the narrower forms can add IgnoreDynamic or
 * IgnoreStatic.
 */
namespace ZPhysx;

public static partial class PhysxSceneExtension
{
    /// <summary>
    /// The null test must stay on the left of the &amp;&amp;, since the right side calls into the
    /// scene.
    /// </summary>
    public static bool OverlapSphere<TScene>(this TScene? scene, Vector3 position, float radius, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && scene.OverlapSphere(position, radius, mask, Flag(queryTrigger));

    /// <summary>
    /// THandle ties the span to the scene, so a buffer of another handle type does not compile. The
    /// null-conditional call yields null without a scene, which ?? turns into 0.
    /// </summary>
    public static int OverlapSphere<THandle>(this IPhysxScene<THandle>? scene, Vector3 position, float radius, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene?.OverlapSphere(position, radius, mask, Flag(queryTrigger), hits) ?? 0;

    /// <summary>
    /// The box is given by half its size: one that is 2 by 4 by 6 is passed as (1, 2, 3), with
    /// position at its middle.
    /// </summary>
    public static bool OverlapBox<TScene>(this TScene? scene, Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && scene.OverlapBox(position, rotation, halfSize, mask, Flag(queryTrigger));

    public static int OverlapBox<THandle>(this IPhysxScene<THandle>? scene, Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene?.OverlapBox(position, rotation, halfSize, mask, Flag(queryTrigger), hits) ?? 0;

    /// <summary>
    /// The brackets around the conditional matter: without them the &amp;&amp; would join its
    /// condition, and a null scene would fall through to the OverlapSphere branch. Centres (0, 2,
    /// 0) and (0, 0, 0) with radius 0.5 give middle (0, 1, 0), height 3 and a rotation from X to Y.
    /// </summary>
    public static bool OverlapCapsule<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, float radius, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && (Lies(upperCenter, lowerCenter, radius, out var height, out var rotation)
            ? scene.OverlapCapsule((upperCenter + lowerCenter) / 2, rotation, radius, height, mask, Flag(queryTrigger))
            : scene.OverlapSphere(upperCenter, radius, mask, Flag(queryTrigger)));

    /// <summary>
    /// Needs no brackets, as a null scene takes the first branch and Lies is asked only after it.
    /// Equal centres leave a sphere, for which either centre would do.
    /// </summary>
    public static int OverlapCapsule<THandle>(this IPhysxScene<THandle>? scene, Vector3 upperCenter, Vector3 lowerCenter, float radius, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene == null ? 0 : Lies(upperCenter, lowerCenter, radius, out var height, out var rotation)
            ? scene.OverlapCapsule((upperCenter + lowerCenter) / 2, rotation, radius, height, mask, Flag(queryTrigger), hits)
            : scene.OverlapSphere(upperCenter, radius, mask, Flag(queryTrigger), hits);

    public static bool OverlapSphereStatic<TScene>(this TScene? scene, Vector3 position, float radius, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && scene.OverlapSphere(position, radius, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic);

    /// <summary>
    /// With no scene the span keeps its old content, so trust only the entries below the returned
    /// count.
    /// </summary>
    public static int OverlapSphereStatic<THandle>(this IPhysxScene<THandle>? scene, Vector3 position, float radius, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene?.OverlapSphere(position, radius, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic, hits) ?? 0;

    /// <summary>Reports colliders that move too, unlike the form that lists them.</summary>
    public static bool OverlapBoxStatic<TScene>(this TScene? scene, Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && scene.OverlapBox(position, rotation, halfSize, mask, Flag(queryTrigger));

    public static int OverlapBoxStatic<THandle>(this IPhysxScene<THandle>? scene, Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene?.OverlapBox(position, rotation, halfSize, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic, hits) ?? 0;

    /// <summary>
    /// Both branches carry the same flags, so a capsule that shrinks to a sphere still asks about
    /// the same kind of actors. Keep them equal when changing one.
    /// </summary>
    public static bool OverlapCapsuleStatic<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, float radius, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && (Lies(upperCenter, lowerCenter, radius, out var height, out var rotation)
            ? scene.OverlapCapsule((upperCenter + lowerCenter) / 2, rotation, radius, height, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic)
            : scene.OverlapSphere(upperCenter, radius, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic));

    /// <summary>
    /// The height and rotation from Lies are used only in the capsule branch; the sphere needs just
    /// a centre and the radius.
    /// </summary>
    public static int OverlapCapsuleStatic<THandle>(this IPhysxScene<THandle>? scene, Vector3 upperCenter, Vector3 lowerCenter, float radius, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene == null ? 0 : Lies(upperCenter, lowerCenter, radius, out var height, out var rotation)
            ? scene.OverlapCapsule((upperCenter + lowerCenter) / 2, rotation, radius, height, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic, hits)
            : scene.OverlapSphere(upperCenter, radius, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreDynamic, hits);

    /// <summary>
    /// IgnoreStatic leaves out static actors, so level geometry made of them cannot make this true.
    /// </summary>
    public static bool OverlapSphereDynamic<TScene>(this TScene? scene, Vector3 position, float radius, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && scene.OverlapSphere(position, radius, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic);

    public static int OverlapSphereDynamic<THandle>(this IPhysxScene<THandle>? scene, Vector3 position, float radius, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene?.OverlapSphere(position, radius, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic, hits) ?? 0;

    public static bool OverlapBoxDynamic<TScene>(this TScene? scene, Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && scene.OverlapBox(position, rotation, halfSize, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic);

    /// <summary>
    /// The mask and the flags both narrow the search: a collider must pass the mask as well as not
    /// belong to a static actor.
    /// </summary>
    public static int OverlapBoxDynamic<THandle>(this IPhysxScene<THandle>? scene, Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene?.OverlapBox(position, rotation, halfSize, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic, hits) ?? 0;

    /// <summary>
    /// Lies runs once per call, and its out values feed the one scene query that follows.
    /// </summary>
    public static bool OverlapCapsuleDynamic<TScene>(this TScene? scene, Vector3 upperCenter, Vector3 lowerCenter, float radius, QueryMask mask, bool queryTrigger) where TScene : IPhysxScene =>
        scene != null && (Lies(upperCenter, lowerCenter, radius, out var height, out var rotation)
            ? scene.OverlapCapsule((upperCenter + lowerCenter) / 2, rotation, radius, height, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic)
            : scene.OverlapSphere(upperCenter, radius, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic));

    /// <summary>
    /// A capsule and its sphere fallback write to the same span, so the caller reads the result
    /// alike in both cases.
    /// </summary>
    public static int OverlapCapsuleDynamic<THandle>(this IPhysxScene<THandle>? scene, Vector3 upperCenter, Vector3 lowerCenter, float radius, QueryMask mask, bool queryTrigger, Span<THandle> hits) =>
        scene == null ? 0 : Lies(upperCenter, lowerCenter, radius, out var height, out var rotation)
            ? scene.OverlapCapsule((upperCenter + lowerCenter) / 2, rotation, radius, height, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic, hits)
            : scene.OverlapSphere(upperCenter, radius, mask, Flag(queryTrigger) | SceneQueryFlag.IgnoreStatic, hits);
}
