/*
 * Checks the helpers that work on objects in a scene: parents and paths, layers, guarded
 * placement, frustum planes, projection onto UI and jerk detection. Each test builds a small scene
 * in a freshly started headless engine, which Dispose stops again. EngineHost.Step is called where
 * a result depends on the frame, as with the cached camera planes.
 */
using System.Runtime.CompilerServices;
using DAraz;
using Orvex;
using Orvex.Utility;
using VeltEngine;

namespace Core.Tests;

[Collection("Engine")]   // there is one engine in the process
public sealed class SceneObjectTests : IDisposable
{
    public SceneObjectTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose()
    {
        // The callbacks are static and would outlive the test that set them.
        ColliderLink.LayerChanged = null;
        ColliderLink.TransformChanged = null;
        EngineHost.Stop();
    }

    static Scenode Child(string name, Scenode parent)
    {
        var child = new Scenode(name);
        child.Transform.SetParent(parent.Transform, false);
        return child;
    }

    [Fact]
    public void A_new_parent_resets_only_who_moves_to_it()
    {
        var top = new Scenode("Top");
        var leaf = Child("Leaf", Child("Mid", top));
        leaf.SetLocalPos(1, 2, 3);
        // The parent is already the current one, so the position survives although a reset is
        // asked for. The move to another parent below does reset it.
        leaf.SetParent(leaf.Transform.Parent, true, true);
        Assert.Equal(new(1, 2, 3), leaf.Transform.LocalPosition);
        Assert.Equal("Leaf/Mid/Top", leaf.GetCompleteParentsName());
        Assert.Equal("Top/Mid/Leaf", ZTransformUtility.GetHierarchyPath(leaf.Transform));

        leaf.SetParent(top, true, true);
        Assert.Equal(default, leaf.Transform.LocalPosition);
        // A destroyed parent counts as none: the leaf ends up at the root instead of staying under
        // Top.
        var gone = new Scenode("gone");
        VeltObject.DestroyImmediate(gone);
        leaf.SetParent(gone);
        Assert.Null(leaf.Transform.Parent);
    }

    [Fact]
    public void Layers_reach_children_and_their_colliders()
    {
        var top = new Scenode("Top") { Layer = ZLayerUtils.LAYER_PLAYER };
        var leaf = Child("Leaf", Child("Mid", top));
        var moved = new List<string>();
        ColliderLink.LayerChanged = (trans, layer) => moved.Add($"{trans.Name} {layer}");
        // Top already has this layer and is not reported, but the walk must still go on to its
        // children. The last argument decides whether colliders are told: with false, further
        // down, the layer changes and the count stays at 2.
        ZLayerUtils.SetLayerRecursive(top.Transform, ZLayerUtils.LAYER_PLAYER, true);
        Assert.Equal(ZLayerUtils.LAYER_PLAYER, leaf.Layer);
        Assert.Equal([$"Mid {leaf.Layer}", $"Leaf {leaf.Layer}"], moved);
        ZLayerUtils.SetLayerRecursive(top.Transform, ZLayerUtils.LAYER_NPC, false);
        Assert.Equal((ZLayerUtils.LAYER_NPC, 2), (leaf.Layer, moved.Count));
        top.SetLayerRecursive(ZLayerUtils.LAYER_UI);
        Assert.Equal(ZLayerUtils.LAYER_UI, leaf.Layer);
    }

    [Fact]
    public void All_layers_of_the_client_exist()
    {
        // The cast unboxes, so a public field of another type than int would fail this test too.
        Assert.DoesNotContain(typeof(ZLayerUtils).GetFields(), field => (int)field.GetValue(null)! == -1);
        Assert.Equal(1 << ZLayerUtils.LAYER_CAMERACOLLIDER, ZLayerUtils.LAYER_MASK_CAMERA);
    }

    [Fact]
    public void Invalid_places_stay_away_from_the_engine()
    {
        var trans = new Scenode("it").Transform;
        ZMathExtension.SafeSetPositionAndRotation(trans, Vector3.One, Quaternion.Identity);
        ZMathExtension.SafeSetPosition(trans, new(float.NaN, 0));
        // The position is valid here, but one bad rotation has to stop the whole call; otherwise
        // the object would move to zero.
        ZMathExtension.SafeSetPositionAndRotation(trans, Vector3.Zero, new(float.NaN, 0, 0, 1));
        Assert.Equal(Vector3.One, trans.Position);
    }

    [Fact]
    public void Planes_of_a_camera_are_computed_once_a_frame()
    {
        var camera = new Scenode("camera").AddComponent<Camera>();
        ZCameraUtils.UpdateFrustumPlanes(camera, out var planes, out var vectors);
        var left = planes[0];
        Assert.Equal(new(left.Normal.X, left.Normal.Y, left.Normal.Z, left.Distance), vectors[0]);
        // Moving the camera within the frame must not show: the same array with the same distance
        // comes back until the engine steps.
        camera.Transform.Position = new(100, 0, 0);
        ZCameraUtils.UpdateFrustumPlanes(camera, out var again, out _);
        Assert.Same(planes, again);
        Assert.Equal(left.Distance, again[0].Distance);
        EngineHost.Step(0.1f);
        ZCameraUtils.UpdateFrustumPlanes(camera, out again, out _);
        Assert.NotEqual(left.Distance, again[0].Distance);
    }

    [Fact]
    public void Planes_go_with_their_camera()
    {
        var planes = PlanesOfDestroyedCamera();
        // Destroy takes effect with the frame, so a step is needed first. The request for another
        // camera then follows in the new frame, and after it nothing may hold the old planes.
        EngineHost.Step(0.1f);
        ZCameraUtils.UpdateFrustumPlanes(new Scenode("camera").AddComponent<Camera>(), out _, out _);
        GC.Collect();
        Assert.False(planes.IsAlive);
    }

    /// <summary>
    /// Without inlining, the camera and its planes live only in this method's frame, so no leftover
    /// local of the caller keeps them alive through the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference PlanesOfDestroyedCamera()
    {
        var camera = new Scenode("camera").AddComponent<Camera>();
        ZCameraUtils.UpdateFrustumPlanes(camera, out var planes, out _);
        VeltObject.Destroy(camera);
        return new(planes);
    }

    [Fact]
    public void A_world_point_is_found_on_the_ui_only_when_it_is_seen()
    {
        var camera = new Scenode("camera").AddComponent<Camera>();
        var ui = new Scenode("ui", typeof(RectTransform)).GetComponent<RectTransform>()!;
        ui.Position = new(0, 0, 5);
        // The point lies at depth 10 and the UI at depth 5, so its height of 1 shrinks to 1 * 5 /
        // 10 = 0.5. The two calls below fail because their points lie behind the camera and far
        // outside its view.
        Assert.True(ZTransformUtility.WorldToLocalPointInRectangle(new(0, 1, 10), ui, false, out var local, camera, camera));
        Assert.Equal(0.5f, local.Y, 0.001f);
        Assert.False(ZTransformUtility.WorldToLocalPointInRectangle(new(0, 0, -10), ui, false, out _, camera, camera));
        Assert.False(ZTransformUtility.WorldToLocalPointInRectangle(new(100, 0, 10), ui, false, out _, camera, camera));
    }

    [Fact]
    public void A_jerk_is_reported_once_an_interval()
    {
        var jerks = new List<(bool, float)>();
        var shake = new Scenode("shake").AddComponent<ZCreateCharGryo>();
        // Nobody listens yet, so this check leaves no report.
        shake.Check(-0.7f, 10);
        shake.InitCameraInfo(0, 0, (left, size) => jerks.Add((left, size)));
        // Three checks at -0.7 give a single report, with the sign turned into the side and the
        // size made positive. The 0.5 gives the second one. The 0.4 stays unreported even after a
        // step of 5.
        for (var i = 0; i < 4; i++)
            shake.Check(i == 3 ? 0.5f : -0.7f, 1);
        shake.Check(0.4f, 5);
        Assert.Equal([(true, 0.7f), (false, 0.5f)], jerks);
    }
}
