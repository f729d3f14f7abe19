using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Engine.Tests;

/// <summary>A canvas of 400 x 300 units without a picture, for what can be seen in numbers.</summary>
public abstract class UiStage
{
    protected readonly Scenode canvas;

    /// <param name="start">Starts the engine, where it takes more than that.</param>
    protected UiStage(Action? start = null)
    {
        if (start == null)
            EngineHost.Start(new HostOptions { Headless = true });
        else
            start();
        VeltEngine.Screen.SetResolution(400, 300, false);
        canvas = new Scenode("canvas", typeof(Canvas), typeof(GraphicRaycaster));
        new Scenode("events", typeof(EventSystem));
        EngineHost.Step(0.02f);
    }

    protected static T Add<T>(Scenode parent, string name, float x = 0, float y = 0, float w = 100, float h = 50) where T : Component
    {
        var node = new Scenode(name, typeof(RectTransform));
        node.Transform.SetParent(parent.Transform, false);
        var rect = (RectTransform)node.Transform;
        (rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(w, h), new Vector2(x, y));
        return typeof(T) == typeof(RectTransform) ? (T)(Component)rect : node.AddComponent<T>();
    }

    /// <summary>Names of what lies under a point, front to back.</summary>
    protected static string HitsAt(float x, float y)
    {
        EngineHost.Step(0.02f);
        var hits = new List<RaycastResult>();
        EventSystem.Current!.RaycastAll(new PointerEventData(null) { Position = new Vector2(x, y) }, hits);
        return string.Join(" ", hits.Select(hit => hit.Scenode!.Name));
    }
}
