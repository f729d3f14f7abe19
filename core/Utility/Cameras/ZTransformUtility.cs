using Orvex.Utility;
using VeltEngine;

namespace Orvex;

/// <summary>Between the world, the screen and the rectangles of the UI, as the game's two cameras see them.</summary>
public static class ZTransformUtility
{
    static Camera? scenceCamera_;
    static Camera? uiCamera_;

    /// <summary>Set when the cameras and the UI start.</summary>
    public static IGameView? View { get; set; }

    public static Camera? ScenceCamera => scenceCamera_ ? scenceCamera_ : scenceCamera_ = View?.MainCamera is { } main && main ? main : Camera.Main;

    public static Camera? UICamera => uiCamera_ ? uiCamera_ : uiCamera_ = View?.UICam;

    public static Vector2 WorldToScreenPoint(Vector3 worldPoint, bool isUi, Camera? camera) => Choose(camera, isUi).WorldToScreen(worldPoint);

    /// <summary>The point lies in the camera's own plane.</summary>
    public static Vector3 ScreenToWorldPoint(Vector2 screenPoint, bool isUi, Camera? camera) => Choose(camera, isUi).ScreenToWorld(screenPoint);

    public static bool ScreenPointToLocalPointInRectangle(RectTransform rect, Vector2 screenPoint, out Vector2 localPoint, Camera? uiCamera) =>
        RectUtility.ScreenToLocal(rect, screenPoint, uiCamera ? uiCamera : UICamera, out localPoint);

    /// <summary>False for a point that is behind the camera or beside the screen.</summary>
    public static bool WorldToLocalPointInRectangle(Vector3 worldPoint, RectTransform rect, bool isUi, out Vector2 localPoint, Camera? uicamera, Camera? scenceCamera)
    {
        var camera = Choose(scenceCamera, isUi);
        Vector2 screen = camera.WorldToScreen(worldPoint);
        var size = View?.CurScreenSize ?? new Vector2(Screen.Width, Screen.Height);
        var inFront = Vector3.Dot(worldPoint - camera.Transform.Position, camera.Transform.Forward) >= 0;
        if (inFront && screen.X >= 0 && screen.X <= size.X && screen.Y >= 0 && screen.Y <= size.Y)
            return ScreenPointToLocalPointInRectangle(rect, screen, out localPoint, uicamera);
        localPoint = default;
        return false;
    }

    public static void SetLocalScaleWithCollider(Transform trans, Vector3 scaleValue)
    {
        trans.LocalScale = scaleValue;
        ColliderLink.TransformChanged?.Invoke(trans, TransformParts.Scale);
    }

    /// <summary>The names from the root down to the transform.</summary>
    public static List<string> GetHierarchyPaths(Transform? transform)
    {
        var names = new List<string>();
        for (; transform; transform = transform!.Parent)
            names.Add(transform!.Name);
        names.Reverse();
        return names;
    }

    public static string GetHierarchyPath(Transform? transform) => string.Join('/', GetHierarchyPaths(transform));

    static Camera Choose(Camera? given, bool isUi) =>
        (given ? given : isUi ? UICamera : ScenceCamera) ?? throw new InvalidOperationException(isUi ? "There is no UI camera." : "There is no scene camera.");
}
