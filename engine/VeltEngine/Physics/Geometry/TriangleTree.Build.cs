/*
 * Builds the tree from plain triangles. The constructor puts a box around each triangle, and
 * Division splits that array in place, from the root down, until a part fits a leaf. Divide
 * chooses each split by comparing the cost of borders between bins, or halves the sorted boxes
 * where bins do not help. The final order of the boxes then gives the order of Indices, so that
 * each leaf names one unbroken run of triangles.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

partial class TriangleTree
{
    /// <summary>
    /// Below CarefulDepth parts are halved, which takes fewer than 30 further levels for any array,
    /// so the tree stays within the Depth of 64 that Cast and Query reserve for waiting nodes.
    /// Raising it can overrun them. LeafSize must also fit the CountBits of a stored shape.
    /// </summary>
    const int LeafSize = 4, Bins = 12, CarefulDepth = 32;

    /// <summary>Takes both arrays over. Every index must name a vertex.</summary>
    /// <param name="isShared">Several processors help, and number the nodes as they come.</param>
    public TriangleTree(Vector3[] vertices, int[] indices, bool isShared = true)
    {
        Vertices = vertices;
        // Indices left over after the last full three are ignored: 10 of them make 3 triangles.
        var triangles = new Box[indices.Length / 3];
        for (var i = 0; i < triangles.Length; i++)
        {
            Vector3 a = vertices[indices[i * 3]], b = vertices[indices[i * 3 + 1]], c = vertices[indices[i * 3 + 2]];
            triangles[i] = new() { Min = Vector3.Min(a, Vector3.Min(b, c)), Max = Vector3.Max(a, Vector3.Max(b, c)), Triangle = i };
        }
        // Run also reorders the boxes in triangles, and the copying below depends on that order.
        nodes = new Division(triangles, isShared).Run();
        Indices = new int[triangles.Length * 3];
        // If the first box now holds triangle 5, indices 15 to 17 go to places 0 to 2. Visitors
        // therefore get numbers in leaf order, not those of the caller.
        for (var i = 0; i < triangles.Length; i++)
            indices.AsSpan(triangles[i].Triangle * 3, 3).CopyTo(Indices.AsSpan(i * 3));
    }

    struct Box
    {
        public Vector3 Min, Max;
        public int Triangle;

        /// <summary>
        /// Turned inside out, so that the first box added replaces it whole.
        /// </summary>
        public static readonly Box Empty = new() { Min = new(float.PositiveInfinity), Max = new(float.NegativeInfinity) };

        public readonly Vector3 Middle => (Min + Max) * 0.5f;

        public readonly float MiddleOn(int axis) => (On(Min, axis) + On(Max, axis)) * 0.5f;

        public void Add(in Box other) => (Min, Max) = (Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

        /// <summary>
        /// Half the real surface, which is enough because costs are only compared with each other.
        /// </summary>
        public readonly float Surface => Max - Min is var size ? size.X * size.Y + size.Y * size.Z + size.Z * size.X : 0;

        // The indexer would copy the vector first.
        static float On(in Vector3 vector, int axis) => Unsafe.Add(ref Unsafe.AsRef(in vector.X), axis);
    }

    /// <summary>Makes the nodes. Large parts are divided side by side.</summary>
    sealed class Division(Box[] all, bool isShared)
    {
        const int WorthSharing = 2048;

        // Each leaf has a triangle, and every other node two children.
        readonly Node[] made = new Node[Math.Max(all.Length * 2, 1)];
        /// <summary>
        /// The root has place 0 already.
        /// </summary>
        int count = 1;

        public Node[] Run()
        {
            Split(0, 0, all.Length, 0);
            return made[..count];
        }

        /// <summary>
        /// Each call owns the node at its place and the boxes from first on for length. Calls
        /// running side by side have separate ranges, so count is all they share.
        /// </summary>
        void Split(int at, int first, int length, int depth)
        {
            var boxes = all.AsSpan(first, length);
            // min and max enclose the whole boxes, while low and high enclose only their middles,
            // which are what Divide sorts by.
            Vector3 min = Box.Empty.Min, max = Box.Empty.Max, low = min, high = max;
            foreach (ref readonly var box in boxes)
            {
                var middle = box.Middle;
                (min, max) = (Vector3.Min(min, box.Min), Vector3.Max(max, box.Max));
                (low, high) = (Vector3.Min(low, middle), Vector3.Max(high, middle));
            }
            ref var node = ref made[at];
            // Written as a leaf first; a division below turns it into a parent by setting Count to
            // 0.
            node = new() { Min = min, Max = max, First = first, Count = length };
            if (length <= LeafSize)
                return;
            var left = Divide(boxes, low, high - low, depth);
            // Takes two neighbouring places in one step, so First alone finds both children. The
            // first pair gets 1 and 2. Children always have higher numbers than their parent,
            // which Restore checks.
            var children = Interlocked.Add(ref count, 2) - 2;
            (node.First, node.Count) = (children, 0);
            if (isShared && length >= WorthSharing)
                SplitBoth(children, first, left, length, depth + 1);
            else
            {
                Split(children, first, left, depth + 1);
                Split(children + 1, first + left, length - left, depth + 1);
            }
        }

        /// <summary>
        /// Returns when both halves are done, so Run cuts the array only after all nodes are
        /// written.
        /// </summary>
        void SplitBoth(int children, int first, int left, int length, int depth) => Parallel.Invoke(
            () => Split(children, first, left, depth),
            () => Split(children + 1, first + left, length - left, depth));
    }

    /// <summary>Sorts the boxes along their longest side into two parts that cost the least to search, and gives the size of the first.</summary>
    static int Divide(Span<Box> boxes, Vector3 start, Vector3 size, int depth)
    {
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        // Without a size all middles coincide, and perBin would divide by zero.
        if (depth < CarefulDepth && size[axis] > 0)
        {
            var (from, perBin) = (start[axis], Bins / size[axis]);
            var border = Cheapest(boxes, axis, from, perBin);
            // Boxes before left belong to the first part; those from left up to i belong to the
            // second.
            var left = 0;
            for (var i = 0; i < boxes.Length; i++)
                if (Bin(boxes[i], axis, from, perBin) <= border)
                {
                    (boxes[left], boxes[i]) = (boxes[i], boxes[left]);
                    left++;
                }
            // Sizes beyond measure tell nothing apart.
            if (left > 0 && left < boxes.Length)
                return left;
        }
        // Half of more than LeafSize boxes leaves neither part empty, so the division always ends.
        boxes.Sort((a, b) => a.MiddleOn(axis).CompareTo(b.MiddleOn(axis)));
        return boxes.Length / 2;
    }

    /// <summary>The last bin of the first part.</summary>
    static int Cheapest(ReadOnlySpan<Box> boxes, int axis, float from, float perBin)
    {
        Span<Box> bins = stackalloc Box[Bins];
        Span<int> counts = stackalloc int[Bins];
        Span<float> before = stackalloc float[Bins];
        bins.Fill(Box.Empty);
        counts.Clear();
        foreach (ref readonly var box in boxes)
        {
            var bin = Bin(box, axis, from, perBin);
            bins[bin].Add(box);
            counts[bin]++;
        }
        var (sum, count) = (Box.Empty, 0);
        for (var i = 0; i < Bins - 1; i++)
        {
            sum.Add(bins[i]);
            // The cost of bins 0 to i as one part: surface times triangles. An empty part costs
            // infinity, so it can't win below.
            before[i] = (count += counts[i]) == 0 ? float.PositiveInfinity : sum.Surface * count;
        }
        var (best, border) = (float.PositiveInfinity, 0);
        (sum, count) = (Box.Empty, 0);
        // Comes back from the far end, adding the cost of bins i to 11 to that of bins 0 to i - 1.
        // If no cost is below infinity, border stays 0.
        for (var i = Bins - 1; i > 0; i--)
        {
            sum.Add(bins[i]);
            if ((count += counts[i]) > 0 && before[i - 1] + sum.Surface * count is var cost && cost < best)
                (best, border) = (cost, i - 1);
        }
        return border;
    }

    /// <summary>
    /// With from 0 and perBin 2, a middle at 2.6 falls in bin 5. The farthest middle would give 12,
    /// so it is clamped to 11.
    /// </summary>
    static int Bin(in Box box, int axis, float from, float perBin) => Math.Clamp((int)((box.MiddleOn(axis) - from) * perBin), 0, Bins - 1);
}
