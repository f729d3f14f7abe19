/*
 * Static conversions between screen, world and rectangle space; the camera may be null in each
 * call.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public static class RectUtility
{
    /// <summary>
    /// Check the returned bool before relying on the local point.
    /// </summary>
    public static bool ScreenToLocal(RectTransform r, Vector2 screen, Camera? cam, out Vector2 local) => throw null!;
    public static bool Contains(RectTransform r, Vector2 screen, Camera? cam = null) => throw null!;
    public static Vector2 WorldToScreen(Camera? cam, Vector3 world) => throw null!;
}
