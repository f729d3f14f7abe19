using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>What all sticks need of the finger that holds them.</summary>
static class StickFrame
{
    public const int NoPointer = int.MinValue;

    const float Nowhere = 1e-5f;

    static readonly List<RaycastResult> hits = [];

    /// <summary>Where a point of the screen lies from the middle of the stick.</summary>
    public static Vector2 Offset(RectTransform frame, Vector2 screen)
    {
        ZTransformUtility.ScreenPointToLocalPointInRectangle(frame, screen, out var local, null);
        return local;
    }

    public static Vector2 Direction(Vector2 offset) => offset.Length is var length and > Nowhere ? offset / length : default;

    /// <summary>For a handle that points up while it rests.</summary>
    public static Quaternion Turn(Vector2 direction) => Quaternion.AngleAxis(MathF.Atan2(-direction.X, direction.Y) * Mathf.Rad2Deg, Vector3.Forward);

    public static bool IsOver(PointerEventData pointer, Component? target)
    {
        if (!target || EventSystem.Current is not { } system)
            return false;
        system.RaycastAll(pointer, hits);
        return hits.Exists(hit => hit.Scenode == target!.Scenode);
    }

    public static void Show(this CanvasGroup? group, bool isShown)
    {
        if (group)
            (group!.Alpha, group.Interactable, group.BlocksRaycasts) = (isShown ? 1 : 0, isShown, isShown);
    }
}
