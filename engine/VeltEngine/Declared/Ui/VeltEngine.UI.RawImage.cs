/*
 * Maskable graphic for a plain texture; UvRect starts with zero size when left unset.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class RawImage : MaskableGraphic { public Texture? Texture { get; set; } public Rect UvRect { get; set; } }
