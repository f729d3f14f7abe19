using VeltEngine;
using VeltEngine.EventSystems;

namespace Engine.Tests;

/// <summary>Uses the interface as a person does: pointer events go in where the window's arrive, and a covered button is a failure.</summary>
static class UiDriver
{
    public static void MoveTo(Vector2 screen)
    {
        Input.Push(new InputEvent(InputKind.MouseMove, 0, 0, screen.X, screen.Y));
        EngineHost.Step(0.02f);
    }

    public static Vector2 MiddleOf(Component c)
    {
        var rect = (RectTransform)c.Transform;
        return rect.TransformPoint(rect.Rect.Center);
    }

    public static void Press(int button = 0) => Send(InputKind.MouseDown, button);
    public static void Release(int button = 0) => Send(InputKind.MouseUp, button);

    public static void Click(Component target)
    {
        EngineHost.Step(0.02f);   // shows what changed since the last frame
        MoveTo(MiddleOf(target));
        var hits = new List<RaycastResult>();
        EventSystem.Current!.RaycastAll(new PointerEventData(EventSystem.Current) { Position = Input.MousePosition }, hits);
        Assert.True(hits.Count > 0 && hits[0].Scenode!.Transform.IsChildOf(target.Transform), $"{target.Name} is hidden or covered by {hits.FirstOrDefault().Scenode?.Name}.");
        Press();
        Release();
    }

    static void Send(InputKind kind, int button)
    {
        Input.Push(new InputEvent(kind, 0, button, 0, 0));
        EngineHost.Step(0.02f);
    }
}
