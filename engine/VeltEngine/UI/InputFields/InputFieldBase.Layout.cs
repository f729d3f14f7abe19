/*
 * Answers the layout system from current sizes each time a property is read, so the two
 * calculation passes have nothing to prepare.
 */
namespace VeltEngine.UI;

/// <summary>In layouts a field asks for the room of its text and of what is around that.</summary>
public abstract partial class InputFieldBase<TText> : ILayoutElement
{
    public virtual void CalculateLayoutInputHorizontal() { }
    public virtual void CalculateLayoutInputVertical() { }
    public virtual float minWidth => 0;
    public virtual float preferredWidth => Needed(Axis.Horizontal);
    public virtual float flexibleWidth => -1;
    public virtual float minHeight => 0;
    public virtual float preferredHeight => Needed(Axis.Vertical);
    public virtual float flexibleHeight => -1;
    public virtual int layoutPriority => 1;

    float Needed(Axis axis)
    {
        if (TextComponent is not { } view)
            return -1;
        // The margin is what the field has beyond its text rectangle: a field 200 wide around a
        // text rectangle of 180 adds 20, so a text that prefers 250 asks for 270.
        var around = ((RectTransform)Transform).Rect.Size - view.RectTransform.Rect.Size;
        return LayoutUtility.GetPreferredSize(view.RectTransform, axis) + Math.Max(0, axis == Axis.Horizontal ? around.X : around.Y);
    }
}
