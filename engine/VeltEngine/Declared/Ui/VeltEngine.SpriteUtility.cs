/*
 * Static sprite measurements; the UV and padding results pack four values into a Vector4, while
 * MinSize needs only two.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public static class SpriteUtility { public static Vector4 OuterUv(Sprite s) => throw null!; public static Vector4 InnerUv(Sprite s) => throw null!; public static Vector4 Padding(Sprite s) => throw null!; public static Vector2 MinSize(Sprite s) => throw null!; }
