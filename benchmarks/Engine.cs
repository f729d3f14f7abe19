/*
 * Sets the engine beside plain code that does the same work. Transforms moves a large hierarchy
 * and reads back its world matrices, while the peer multiplies matrices kept in arrays, and the
 * two sums must agree before a result is returned. Instantiate clones a small tree made by
 * Construct, while the peer calls Construct anew for each copy. Both start a headless host before
 * they create scene objects, and prepare their inputs outside the delegates given to
 * Result.Compare.
 */
using VeltEngine;

namespace Benchmarks;

static class Engine
{
    const int Moving = 10_000, Roots = 8, ChildrenOfEach = 6;   // breadth first: five levels

    [Measure("engine/transforms")]
    public static Result Transforms()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var transforms = new Transform[Moving];
        var parents = new int[Moving];
        var locals = new Matrix4x4[Moving];
        var worlds = new Matrix4x4[Moving];
        for (var i = 0; i < Moving; i++)
        {
            // The parent's index is smaller than the child's, so one forward pass over the arrays
            // finds the parent's world matrix ready. Node 8 gets (8 - 8) / 6 = 0, node 55 gets 7,
            // and node 56, the first of the third level, gets 8.
            parents[i] = i < Roots ? -1 : (i - Roots) / ChildrenOfEach;
            transforms[i] = new Scenode().Transform;
            transforms[i].SetParent(i < Roots ? null : transforms[parents[i]], false);
            transforms[i].LocalRotation = Quaternion.Euler(i % 360, 20, 30);
            locals[i] = Matrix4x4.Trs(default, transforms[i].LocalRotation, Vector3.One);
        }

        const int frames = 20;
        float ourSum = 0, peerSum = 0;
        var result = Result.Compare(() =>
        {
            // Starts anew in each run, so that the check after the measure sees the total of one
            // run, however many there were.
            ourSum = 0;
            for (var frame = 0; frame < frames; frame++)
            {
                for (var i = 0; i < transforms.Length; i++)
                    transforms[i].LocalPosition = new(frame, i & 7, 1);
                foreach (var transform in transforms)
                    ourSum += transform.LocalToWorld.M03;
            }
        }, () =>
        {
            peerSum = 0;
            for (var frame = 0; frame < frames; frame++)
            {
                for (var i = 0; i < locals.Length; i++)
                    (locals[i].M03, locals[i].M13, locals[i].M23) = (frame, i & 7, 1);
                for (var i = 0; i < locals.Length; i++)
                    worlds[i] = parents[i] < 0 ? locals[i] : worlds[parents[i]] * locals[i];
                foreach (ref readonly var world in worlds.AsSpan())
                    peerSum += world.M03;
            }
        }, frames * Moving);
        // The limit is relative, because float totals over 200,000 additions drift with the order
        // of the arithmetic: a peer sum of 50,000 allows a difference of 50.
        if (MathF.Abs(ourSum - peerSum) > MathF.Abs(peerSum) * 1e-3f)
            throw new InvalidOperationException($"Different results: {ourSum} and {peerSum}.");
        return result;
    }

    public sealed class Part : VeltBehaviour
    {
        public int Number;
        public float Size;
        public string Text = "";
        public Vector3 Point;
        public Color Tint;
        public Transform? Target;
    }

    [Measure("engine/instantiate")]
    public static Result Instantiate()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        const int copies = 200;
        var template = Construct(null);
        return Result.Compare(() =>
        {
            var parent = new Scenode("ours");
            for (var i = 0; i < copies; i++)
                VeltObject.Instantiate(template, parent.Transform);
            // Removal belongs to both delegates, so the copies of one run do not pile up in the
            // next.
            VeltObject.DestroyImmediate(parent);
        }, () =>
        {
            var parent = new Scenode("peer");
            for (var i = 0; i < copies; i++)
                Construct(parent.Transform);
            VeltObject.DestroyImmediate(parent);
        }, copies);
    }

    /// <summary>50 objects, each with a component, seven below each other's neighbour.</summary>
    static Scenode Construct(Transform? parent)
    {
        var root = Node(parent, 0);
        for (var group = 0; group < 7; group++)
        {
            // One root, 7 middle nodes and 7 * 6 leaves make the 50.
            var middle = Node(root.Transform, group);
            for (var i = 0; i < 6; i++)
                Node(middle.Transform, i);
        }
        return root;

        static Scenode Node(Transform? parent, int i)
        {
            var node = new Scenode("node");
            node.Transform.SetParent(parent, false);
            node.Transform.LocalPosition = new(i, 0, 0);
            var part = node.AddComponent<Part>();
            (part.Number, part.Size, part.Text, part.Point, part.Tint, part.Target) = (i, 1, "text", Vector3.One, Color.White, parent);
            return node;
        }
    }
}
