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
        var canvas = c.GetComponentInParent<Canvas>()!.Root;
        return RectUtility.WorldToScreen(canvas.RenderMode == RenderMode.ScreenSpaceOverlay ? null : canvas.WorldCamera, rect.TransformPoint(rect.Rect.Center));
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

    /// <summary>Presses where the pointer is, moves on in equal steps and lets go unless told otherwise.</summary>
    public static void Drag(Vector2 delta, int frames = 4, bool release = true)
    {
        Press();
        var from = Input.MousePosition;
        for (var i = 1; i <= frames; i++)
            MoveTo(from + delta * ((float)i / frames));
        if (release)
            Release();
    }

    public static void Wheel(float x, float y)
    {
        Input.Push(new InputEvent(InputKind.Wheel, 0, 0, x, y));
        EngineHost.Step(0.02f);
    }

    /// <summary>Each character as the system sends it.</summary>
    public static void Type(string text)
    {
        foreach (var character in text.EnumerateRunes())
            Input.Push(new InputEvent(InputKind.Text, 0, 0, 0, 0, character.ToString()));
        EngineHost.Step(0.02f);
    }

    /// <summary>Presses and releases a key while others are held.</summary>
    public static void Key(KeyCode key, params KeyCode[] held)
    {
        foreach (var code in held.Append(key))
            Input.Push(new InputEvent(InputKind.KeyDown, 0, (int)code, 0, 0));
        EngineHost.Step(0.02f);
        foreach (var code in held.Append(key))
            Input.Push(new InputEvent(InputKind.KeyUp, 0, (int)code, 0, 0));
        EngineHost.Step(0.02f);
    }

    static void Send(InputKind kind, int button)
    {
        Input.Push(new InputEvent(kind, 0, button, 0, 0));
        EngineHost.Step(0.02f);
    }
}
