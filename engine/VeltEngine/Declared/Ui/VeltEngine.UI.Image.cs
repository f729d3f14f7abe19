/*
 * Maskable graphic for sprites, with fill and hit-test settings. It also serves as a layout
 * element and a raycast filter, so layout and pointer code can both query it.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public class Image : MaskableGraphic, ILayoutElement, IRaycastFilter
{
    public Sprite? Sprite { get; set; }
    /// <summary>
    /// Separate from Sprite, so an override can be set and cleared without losing the assigned
    /// sprite.
    /// </summary>
    public Sprite? OverrideSprite { get; set; }
    public ImageType Type { get; set; }
    public FillMethod FillMethod { get; set; }
    public int FillOrigin { get; set; }
    /// <summary>
    /// Starts at 0, since no initial value is given.
    /// </summary>
    public float FillAmount { get; set; }
    public bool FillClockwise { get; set; }
    public bool FillCenter { get; set; }
    public bool PreserveAspect { get; set; }
    public float PixelsPerUnit => throw null!;
    public float AlphaHitThreshold { get; set; }
    public virtual bool IsRaycastLocationValid(Vector2 screen, Camera? cam) => throw null!;
    public virtual void CalculateLayoutInputHorizontal() { }
    public virtual void CalculateLayoutInputVertical() { }
    public virtual float minWidth => 0;
    /// <summary>
    /// Preferred size is 0 here, so a subclass that wants more must override it.
    /// </summary>
    public virtual float preferredWidth => 0;
    public virtual float flexibleWidth => -1;
    public virtual float minHeight => 0;
    public virtual float preferredHeight => 0;
    public virtual float flexibleHeight => -1;
    public virtual int layoutPriority => 0;
}
