/*
 * Builds one headless screen of panels and images and times two jobs on it against plain loops of
 * the same size. Each measure calls MakeScreen first, outside the timed actions, and then hands
 * Result.Compare the engine's action, the peer's and the number of frames. The engine keeps the
 * screen as its current state, so the actions reach it through Canvas and EventSystem.Current.
 */
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Benchmarks;

/// <summary>A busy screen of 5,000 quads.</summary>
static class Interface
{
    const int Panels = 50, ImagesOfEach = 100, Frames = 10;

    /// <summary>One moved panel makes its canvas put the whole picture together again; the peer only copies as many vertices.</summary>
    [Measure("ui/canvas-rebuild")]
    public static Result CanvasRebuild()
    {
        var panels = MakeScreen();
        // Four vertices to an image: 50 * 100 * 4 = 20,000.
        var source = new UIVertex[Panels * ImagesOfEach * 4];
        var target = new UIVertex[source.Length];
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                // The x differs from one frame to the next, 0 to 9, so each rebuild follows a real
                // move.
                panels[0].AnchoredPosition = new Vector2(frame, 0);
                Canvas.ForceUpdateCanvases();
            }
        }, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
                for (var i = 0; i < source.Length; i++)
                {
                    target[i] = source[i];
                    target[i].Position += new Vector3(frame, 0);
                }
        }, Frames);
    }

    /// <summary>What the pointer costs in every frame, against testing as many plain rectangles.</summary>
    [Measure("ui/raycast")]
    public static Result Raycast()
    {
        MakeScreen();
        var hits = new List<RaycastResult>();
        var data = new PointerEventData(null) { Position = new Vector2(200, 150) };
        // One rectangle for each image, 5,000 in all, left at their default values: only the
        // number of tests has to match.
        var areas = new Rect[Panels * ImagesOfEach];
        var found = 0;
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
                EventSystem.Current!.RaycastAll(data, hits);
        }, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
                foreach (ref readonly var area in areas.AsSpan())
                    if (area.Contains(data.Position))
                        found++;
        }, Frames);
    }

    static RectTransform[] MakeScreen()
    {
        // The host and the resolution come before the first node, so that the canvas is made for
        // 1920 by 1080.
        EngineHost.Start(new HostOptions { Headless = true });
        Screen.SetResolution(1920, 1080, false);
        new Scenode("events", typeof(EventSystem));
        var canvas = new Scenode("canvas", typeof(Canvas), typeof(GraphicRaycaster));
        var panels = new RectTransform[Panels];
        for (var i = 0; i < Panels; i++)
        {
            var panel = new Scenode($"panel {i}", typeof(RectTransform));
            panel.Transform.SetParent(canvas.Transform, false);
            panels[i] = (RectTransform)panel.Transform;
            for (var k = 0; k < ImagesOfEach; k++)
            {
                // Columns lie 18 apart from -900 to 882, and the panel's number sets the row, 20
                // apart from -500 to 480.
                var image = new Scenode($"image {k}", typeof(Image));
                image.Transform.SetParent(panel.Transform, false);
                ((RectTransform)image.Transform).AnchoredPosition = new Vector2(k * 18 - 900, i * 20 - 500);
            }
        }
        // One step lets the new nodes take part in a frame before anything is timed.
        EngineHost.Step(0.02f);
        return panels;
    }
}
