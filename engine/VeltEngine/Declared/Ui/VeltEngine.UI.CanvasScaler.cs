/*
 * UI behaviour holding the canvas scaling settings; Mode starts as ConstantPixelSize because that
 * enum member is zero.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public sealed class CanvasScaler : UIBehaviour { public ScaleMode Mode { get; set; } public Vector2 ReferenceResolution { get; set; } public float MatchWidthOrHeight { get; set; } public float ReferencePixelsPerUnit { get; set; } }
