/*
 * Checks where canvases end up on the screen and which of their pictures a pointer meets first.
 * HitsAt, from UiStage, lists the names under a point from front to back, counted in pixels from
 * the lower left, and nearly every assertion rests on it. Tests change cameras, orders, masks or
 * switches and ask again, often without stepping a frame, so such changes have to reach the hits
 * at once. Frames are stepped where meshes or placement are read directly.
 */
using VeltEngine;
using VeltEngine.UI;

namespace Engine.Tests;

/// <summary>Canvases of cameras and canvases inside canvases.</summary>
public class UiCanvasTests : UiStage
{
    Camera AddCamera(float depth = 10)
    {
        var camera = new Scenode("ui camera").AddComponent<Camera>();
        (camera.Orthographic, camera.OrthoSize, camera.Depth) = (true, 5, depth);
        // Away from the origin, so that a canvas which ignores its camera's position would miss
        // the view.
        camera.Transform.Position = new Vector3(100, 20, -50);
        return camera;
    }

    [Theory]
    [InlineData(true, 0, 100)]
    [InlineData(false, 0, 100)]
    [InlineData(false, 90, 10)]
    public void A_canvas_fills_the_view_of_its_camera(bool orthographic, float turned, float distance)
    {
        var camera = AddCamera();
        (camera.Orthographic, camera.Transform.EulerAngles) = (orthographic, new Vector3(0, turned, 0));
        var own = canvas.GetComponent<Canvas>()!;
        (own.RenderMode, own.WorldCamera, own.PlaneDistance) = (RenderMode.ScreenSpaceCamera, camera, distance);
        var image = Add<Image>(canvas, "image", x: 150, y: 100);   // ends at the upper right corner, but for 25 pixels
        EngineHost.Step(0.02f);
        var corners = new Vector3[4];
        image.RectTransform.GetWorldCorners(corners);
        // The picture measures 400 by 300, so its middle is 200, 150 and the image's is 350, 250.
        // Its 100 by 50 units give the corners 300, 225 and 400, 275, the same for both
        // projections, any turn and any distance.
        Assert.Equal((new Vector2(300, 225), new Vector2(400, 275)), (RectUtility.WorldToScreen(camera, corners[0]), RectUtility.WorldToScreen(camera, corners[2])),
            (a, b) => (a.Item1 - b.Item1).Length < 0.05f && (a.Item2 - b.Item2).Length < 0.05f);
        Assert.Equal("image", HitsAt(350, 250));
        Assert.Equal("", HitsAt(350, 280));

        // Somebody moved the root: the next update brings it back before the camera.
        canvas.Transform.LocalPosition = default;
        Assert.Equal("image", HitsAt(350, 250));

        var clicks = 0;
        image.Scenode.AddComponent<Button>().OnClick.AddListener(() => clicks++);
        UiDriver.MoveTo(new Vector2(350, 250));
        UiDriver.Press();
        UiDriver.Release();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Hits_come_from_overlays_first_then_by_camera_and_order()
    {
        Scenode Make(string name, Camera? camera, int order = 0)
        {
            var made = new Scenode(name, typeof(Canvas), typeof(GraphicRaycaster));
            // Without a camera the canvas becomes an overlay.
            var own = made.GetComponent<Canvas>()!;
            (own.RenderMode, own.WorldCamera, own.SortingOrder) = (camera ? RenderMode.ScreenSpaceCamera : RenderMode.ScreenSpaceOverlay, camera, order);
            Add<Image>(made, name);
            return made;
        }
        var (near, far) = (AddCamera(10), AddCamera(5));
        Make("overlay", null);
        Make("near", near);
        Make("front", near, 3);
        var back = Make("far", far, 100);
        // Depth decides before order: far has order 100 but its camera's depth is 5, so it comes
        // after both canvases of the camera with depth 10. Between those two, order 3 beats 0.
        Assert.Equal("overlay front near far", HitsAt(200, 150));
        back.GetComponent<Canvas>()!.WorldCamera = null;   // drawn over the finished picture then
        Assert.Equal("far overlay front near", HitsAt(200, 150));
    }

    [Fact]
    public void Nested_canvases_follow_order_alpha_and_switches_of_those_above()
    {
        var panel = Add<RectTransform>(canvas, "panel");
        var (first, second) = (Add<Canvas>(panel.Scenode, "first"), Add<Canvas>(panel.Scenode, "second"));
        foreach (var nested in new[] { first, second })
        {
            nested.Scenode.AddComponent<GraphicRaycaster>();
            (nested.OverrideSorting, nested.SortingOrder) = (true, 10);
            Add<Image>(nested.Scenode, $"{nested.Name}-image");
        }
        // Both have order 10, so the later sibling lies in front; moving second to the first place
        // turns that around, and order 11 then outweighs the place.
        Assert.Equal("second-image first-image", HitsAt(200, 150));
        second.Transform.SetAsFirstSibling();
        Assert.Equal("first-image second-image", HitsAt(200, 150));
        second.SortingOrder = 11;
        Assert.Equal("second-image first-image", HitsAt(200, 150));

        // What the panel does reaches pictures that others keep.
        var image = second.Scenode.GetComponentInChildren<Image>()!;
        panel.Scenode.AddComponent<CanvasGroup>().Alpha = 0;
        EngineHost.Step(0.02f);
        // A picture that is fully transparent through a group above belongs to no batch, which is
        // told by -1.
        Assert.Equal(-1, second.Batches.BatchOf(image));
        panel.GetComponent<CanvasGroup>()!.Alpha = 1;
        EngineHost.Step(0.02f);
        Assert.Equal(0, second.Batches.BatchOf(image));
        // Moves the images to 300 to 400 across, so nothing is left at 200.
        panel.AnchoredPosition = new Vector2(150, 0);
        Assert.Equal("", HitsAt(200, 150));
        panel.AnchoredPosition = default;

        // A canvas that is switched off takes everything below it along.
        canvas.GetComponent<Canvas>()!.Enabled = false;
        Assert.Equal("", HitsAt(200, 150));
        canvas.GetComponent<Canvas>()!.Enabled = true;
        Assert.Equal("second-image first-image", HitsAt(200, 150));

        // A mask above cuts what it holds, but no canvas that is sorted for itself: open lists hang out of their panel.
        panel.Scenode.AddComponent<RectMask2D>();
        // The mask now spans 195 to 205, while the images still reach from 150 to 250: a hit at
        // 220 is outside of the mask. Once second gives up its own sorting it is cut, and first
        // remains.
        panel.SizeDelta = new Vector2(10, 10);
        Assert.Equal("second-image first-image", HitsAt(220, 150));
        second.OverrideSorting = false;
        Assert.Equal("first-image", HitsAt(220, 150));
    }
}
