/*
 * Holds what one mesh corner carries: place, directions, colour and four texture coordinates.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public struct UIVertex { public Vector3 Position, Normal; public Vector4 Tangent; public Color32 Color; public Vector4 Uv0, Uv1, Uv2, Uv3; }
