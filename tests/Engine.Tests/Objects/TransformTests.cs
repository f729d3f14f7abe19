/*
 * Builds small hierarchies of transforms and checks world poses, reparenting, change flags and
 * sibling order. Make gives each object its parent without keeping the world pose, so the local
 * values set afterwards are the only input to the expected numbers. The host is started and
 * stopped around each test because the objects live in its active scene.
 */
using VeltEngine;

namespace Engine.Tests;

public sealed class TransformTests : IDisposable
{
    public TransformTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    static Transform Make(string name, Transform? parent = null)
    {
        var transform = new Scenode(name).Transform;
        transform.SetParent(parent, false);
        return transform;
    }

    /// <summary>
    /// Poses pass through rotations in floating point, so they are compared by distance and not for
    /// equality.
    /// </summary>
    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"expected {expected}, found {actual}");

    [Fact]
    public void World_poses_follow_the_parents()
    {
        var a = Make("a");
        var b = Make("b", a);
        var c = Make("c", b);
        a.LocalPosition = new(10, 0, 0);
        a.LocalEulerAngles = new(0, 90, 0);
        b.LocalPosition = new(0, 0, 2);
        b.LocalScale = new(2, 2, 2);
        c.LocalPosition = new(1, 0, 0);
        // A turn of 90 degrees about Y takes +Z to +X, so b's offset (0, 0, 2) becomes (2, 0, 0),
        // and a adds 10.
        AssertNear(new(12, 0, 0), b.Position);
        // b's scale makes c's offset (2, 0, 0), and the turn takes +X to -Z, which gives (0, 0,
        // -2) from b.
        AssertNear(new(12, 0, -2), c.Position);
        AssertNear(new(1, 0, 0), c.Forward);
        AssertNear(new(2, 2, 2), c.LossyScale);
        a.LocalPosition = default;
        // Only the grandparent was moved, so a world pose remembered in c from the lines above
        // would still say 12.
        AssertNear(new(2, 0, -2), c.Position);
        c.Position = new(5, 6, 7);
        AssertNear(new(5, 6, 7), c.LocalToWorld.MultiplyPoint3x4(default));
        AssertNear(new(1, 2, 3), c.InverseTransformPoint(c.TransformPoint(new(1, 2, 3))));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_parent_moves_the_object_only_when_the_world_pose_may_change(bool worldStays)
    {
        var parent = Make("p");
        parent.SetPositionAndRotation(new(3, 4, 5), Quaternion.Euler(10, 20, 30));
        parent.LocalScale = new(2, 2, 2);
        var child = Make("c");
        child.SetPositionAndRotation(new(1, 1, 1), Quaternion.Euler(0, 45, 0));
        child.SetParent(parent, worldStays);
        if (worldStays)
        {
            AssertNear(new(1, 1, 1), child.Position);
            // The parent is twice as large, so the child's local scale has to become a half for
            // its world scale to stay one.
            AssertNear(Vector3.One, child.LossyScale);
            Assert.True(Quaternion.Angle(Quaternion.Euler(0, 45, 0), child.Rotation) < 0.01f);
        }
        else
        {
            AssertNear(new(1, 1, 1), child.LocalPosition);
            AssertNear(parent.TransformPoint(Vector3.One), child.Position);
        }
    }

    [Fact]
    public void Changes_above_are_noticed_after_each_reset()
    {
        var root = Make("root");
        var leaf = Make("leaf", Make("middle", root));
        // Several rounds are needed because a flag that is reported only once after a reset would
        // pass the first and fail the second.
        for (var i = 0; i < 3; i++)
        {
            root.LocalPosition = new(i + 1, 0, 0);
            Assert.True(leaf.HasChanged);
            leaf.HasChanged = false;
            Assert.False(leaf.HasChanged);
        }
        leaf.LocalScale = Vector3.One * 2;
        Assert.True(leaf.HasChanged);
    }

    [Fact]
    public void Siblings_have_an_order_and_names_a_path()
    {
        var root = Make("root");
        var (a, b, c) = (Make("a", root), Make("b", root), Make("c", root));
        c.SetAsFirstSibling();
        // An index past the end means the last place: c, a, b becomes c, b, a.
        a.SetSiblingIndex(99);
        Assert.Equal([c, b, a], root);
        Assert.Equal(1, b.SiblingIndex);
        var deep = Make("deep", b);
        Assert.Same(deep, root.Find("b/deep"));
        Assert.Null(root.Find("a/deep"));
        // deep lies below root, so this would close a loop in the hierarchy.
        Assert.Throws<ArgumentException>(() => root.SetParent(deep));
        b.SetParent(null);
        Assert.Equal([c, a], root);
        // A transform that loses its parent goes to the end of the scene's roots.
        Assert.Equal([root.Scenode, b.Scenode], SceneManager.ActiveScene.Roots);
    }
}
