/*
 * Keeps colliders in a Jitter2 DynamicTree and walks its nodes itself to answer searches. Place
 * and Remove maintain the tree; Cast follows a moving box and Query tests a resting one, both with
 * a stack of waiting nodes instead of recursion. What they find goes to a visitor, whose Reach is
 * read again during the walk and can cut it short. The tree must not change during a walk.
 */
using System.Runtime.CompilerServices;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>All colliders of a scene in boxes within boxes.</summary>
sealed class ColliderTree
{
    /// <summary>As many boxes wait at once in any common scene.</summary>
    const int Depth = 128;

    /// <summary>
    /// The filter refuses every pair, as searches here go through Cast and Query.
    /// </summary>
    readonly DynamicTree tree = new((_, _) => false);

    /// <summary>Puts a collider where it is now. Small moves stay within the room that the tree left around it.</summary>
    public void Place(SceneCollider collider)
    {
        if (!collider.IsPlaced)
            tree.AddProxy(collider, false);
        else if (!tree.Nodes[collider.NodePtr].ExpandedBox.Contains(collider.WorldBoundingBox))
            tree.Update(collider);
    }

    public void Remove(SceneCollider collider)
    {
        if (collider.IsPlaced)
            tree.RemoveProxy(collider);
    }

    /// <summary>All colliders whose boxes are met by a box of the half size <paramref name="extent"/> on its way, the nearest ones first.</summary>
    [SkipLocalsInit]
    public void Cast<T>(Vector3 origin, Vector3 direction, Vector3 extent, ref T visitor) where T : struct, IColliderVisitor, allows ref struct
    {
        var way = BoxWay.Of(origin, direction, extent);
        // This memory is not cleared, so only slots below count may be read. Each entry is the
        // distance at which the way enters the box of the node in the same slot.
        Span<int> waiting = stackalloc int[Depth];
        Span<float> entries = stackalloc float[Depth];
        var nodes = tree.Nodes;
        var count = 0;
        if (tree.Root == DynamicTree.NullNode || !Meets(way, nodes[tree.Root], visitor.Reach, out var entry))
            return;
        (waiting[0], entries[0]) = (tree.Root, entry);
        for (count = 1; --count >= 0;)
        {
            // Reach may have shrunk since the node was put here: one entered at 8 is dropped once
            // a hit has cut Reach to 5.
            if (entries[count] > visitor.Reach)
                continue;
            ref readonly var node = ref nodes[waiting[count]];
            if (node.IsLeaf)
            {
                // The cast is unchecked and relies on Place adding nothing but SceneColliders.
                visitor.Visit(Unsafe.As<SceneCollider>(node.Proxy!));
                continue;
            }
            // The slot of the node just taken is free again, so two children need count + 2 slots.
            if (count + 2 > waiting.Length)
            {
                Grow(ref waiting);
                Grow(ref entries);
            }
            // The farther child goes on the stack first so that the nearer comes off first. With
            // left at 3 and right at 5, right is stored, then left, and left is walked next. Near
            // hits then shorten Reach early.
            var meetsLeft = Meets(way, nodes[node.Left], visitor.Reach, out var toLeft);
            var meetsRight = Meets(way, nodes[node.Right], visitor.Reach, out var toRight);
            if (meetsLeft && toLeft > toRight)
                (waiting[count], entries[count++]) = (node.Left, toLeft);
            if (meetsRight)
                (waiting[count], entries[count++]) = (node.Right, toRight);
            if (meetsLeft && toLeft <= toRight)
                (waiting[count], entries[count++]) = (node.Left, toLeft);
        }
    }

    /// <summary>All colliders whose boxes touch the given one.</summary>
    [SkipLocalsInit]
    public void Query<T>(Vector3 middle, Vector3 extent, ref T visitor) where T : struct, IColliderVisitor, allows ref struct
    {
        if (tree.Root == DynamicTree.NullNode)
            return;
        var box = new JBoundingBox((middle - extent).Jitter(), (middle + extent).Jitter());
        Span<int> waiting = stackalloc int[Depth];
        var nodes = tree.Nodes;
        waiting[0] = tree.Root;
        // A negative Reach ends the walk, which is how a visitor says that it has enough.
        for (var count = 1; --count >= 0 && visitor.Reach >= 0;)
        {
            ref readonly var node = ref nodes[waiting[count]];
            // Expanded boxes are larger than the colliders' own, so a visitor can get colliders
            // that the box misses and has to test exactly.
            if (node.ExpandedBox.Disjoint(box))
                continue;
            if (node.IsLeaf)
                visitor.Visit(Unsafe.As<SceneCollider>(node.Proxy!));
            else
            {
                if (count + 2 > waiting.Length)
                    Grow(ref waiting);
                waiting[count++] = node.Left;
                waiting[count++] = node.Right;
            }
        }
    }

    static void Grow<T>(ref Span<T> stack)
    {
        // The stack moves to the heap at twice the size; the old contents keep their slots, so
        // count stays valid.
        var larger = new T[stack.Length * 2];
        stack.CopyTo(larger);
        stack = larger;
    }

    static bool Meets(in BoxWay way, in DynamicTree.Node node, float reach, out float entry)
    {
        ref readonly var box = ref node.ExpandedBox;
        // The corners are read in place as Vector3, which requires JVector to begin with X, Y and
        // Z as floats.
        return way.Meets(ref Unsafe.As<JVector, Vector3>(ref Unsafe.AsRef(in box.Min)), ref Unsafe.As<JVector, Vector3>(ref Unsafe.AsRef(in box.Max)), reach, out entry);
    }
}
