/*
 * Answers casts and overlaps for a convex shape. Each question checks its input, calls Refresh so
 * that the tree knows of pending changes, and walks the tree with a visitor on the stack. The
 * visitor filters with Counts, makes the exact test and writes into the caller's buffer. Its Reach
 * steers the walk: a full hit buffer shortens it to the farthest kept hit, a full overlap buffer
 * makes it negative.
 */
using ZPhysx;

namespace VeltEngine.Physics;


partial class CollisionScene
{
    /// <summary>Farther than any collider can be; ways without an end are cut here.</summary>
    const float Farthest = 1e7f;

    /// <summary>The nearest place in each collider that the body meets, the nearest colliders first. Gives how many were found room for.</summary>
    public unsafe int Cast(in ConvexShape shape, in QueryCastInfo info, bool findsAll, RaycastHit* into, uint room)
    {
        var distance = MathF.Min(info.MaxDistance, Farthest);
        // Written as !(distance >= 0) so that NaN, which MathF.Min passes on, is refused too.
        if (room == 0 || !(distance >= 0) || !shape.Position.IsFinite() || info.Dir.Fast().Direction() is not { } direction)
            return 0;
        Refresh();
        var cast = new Cast(shape, direction, findsAll);
        var search = new CastSearch(info, ref cast, distance, new(into, (int)Math.Min(room, int.MaxValue)));
        tree.Cast(shape.Position, direction, shape.Extent, ref search);
        return search.Count;
    }

    /// <summary>Whether the body touches anything.</summary>
    public bool Overlaps(in ConvexShape shape, in QueryMask mask, SceneQueryFlag flags)
    {
        // A buffer of one is full after the first find, so the search ends there.
        ulong any = 0;
        return Overlaps(shape, mask, flags, new Span<ulong>(ref any)) > 0;
    }

    /// <summary>The colliders that the body touches, as many as there is room for.</summary>
    public int Overlaps(in ConvexShape shape, in QueryMask mask, SceneQueryFlag flags, Span<ulong> into)
    {
        if (into.Length == 0 || !shape.Position.IsFinite())
            return 0;
        Refresh();
        var search = new OverlapSearch(shape, mask, flags, into);
        tree.Query(shape.Position, shape.Extent, ref search);
        return search.Count;
    }

    /// <summary>
    /// Triggers count only if the flags ask for them, and the actor's kind decides which of the two
    /// ignore flags applies.
    /// </summary>
    static bool Counts(SceneCollider collider, in QueryMask mask, SceneQueryFlag flags) =>
        collider.IsActive
        && mask.Contains(collider.QueryGroup)
        && (collider.Flags & ShapeFlag.eSCENE_QUERY_SHAPE) != 0
        && ((flags & SceneQueryFlag.QueryTrigger) != 0 || !collider.IsTrigger)
        && (flags & (collider.Actor.IsStatic ? SceneQueryFlag.IgnoreStatic : SceneQueryFlag.IgnoreDynamic)) == 0;

    ref struct CastSearch(in QueryCastInfo info, ref Cast cast, float distance, Span<RaycastHit> into) : IColliderVisitor
    {
        readonly ref readonly QueryCastInfo info = ref info;
        readonly ref readonly Cast cast = ref cast;
        readonly Span<RaycastHit> into = into;

        public int Count;

        public float Reach { get; private set; } = distance;

        public void Visit(SceneCollider collider)
        {
            // Meets gets a copy, so whatever it writes there leaves Reach alone.
            var way = Reach;
            if (!Counts(collider, info.Mask, info.QueryFlag) || !collider.Meets(cast, ref way, out var hit))
                return;
            // Insertion sort by distance; in a full buffer the last hit is overwritten. With room
            // for two holding 3 and 7, a hit at 5 replaces the 7 and Reach becomes 5. The buffer
            // must not be empty, or the index would be -1; Cast sees to that.
            var at = Count < into.Length ? Count++ : Count - 1;
            for (; at > 0 && into[at - 1].Distance > hit.Distance; at--)
                into[at] = into[at - 1];
            into[at] = new() { Point = hit.Point.Plain(), Normal = hit.Normal.Plain(), ColliderId = collider.Handle, Distance = hit.Distance };
            // While there is room, farther hits still count, so Reach stays at the full distance.
            if (Count == into.Length)
                Reach = into[^1].Distance;
        }
    }

    ref struct OverlapSearch(in ConvexShape shape, in QueryMask mask, SceneQueryFlag flags, Span<ulong> into) : IColliderVisitor
    {
        readonly ref readonly ConvexShape shape = ref shape;
        readonly QueryMask mask = mask;
        readonly Span<ulong> into = into;

        public int Count;

        public readonly float Reach => Count < into.Length ? 0 : -1;

        public void Visit(SceneCollider collider)
        {
            // This can't run past the end: Query checks Reach before each node, and a node brings
            // at most one collider.
            if (Counts(collider, mask, flags) && collider.Overlaps(shape))
                into[Count++] = collider.Handle;
        }
    }
}
