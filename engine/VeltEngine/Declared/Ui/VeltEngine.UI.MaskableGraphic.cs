/*
 * Graphic with a maskable switch, shared by Image, RawImage and SdfText.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public abstract class MaskableGraphic : Graphic { public bool Maskable { get; set; } }
