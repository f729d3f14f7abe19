/*
 * Draws labels, buttons and toggles and gives their result from the same call. A control gets its
 * place from Fit or Next, or from the caller, and paints and writes itself; buttons and toggles
 * then pass the place to IsClicked. No object is kept for a control: a press is tied to its
 * release only by the rectangle in pressed, so a control must stand at the same place on the
 * screen for both.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine.UI.Immediate;

public sealed partial class Gui
{
    /// <summary>On the screen, where the pointer went down.</summary>
    Rect pressed;

    /// <summary>
    /// The pointer must be inside the place and inside the current clip, so the part of a control
    /// that is cut off does not react.
    /// </summary>
    public bool IsHovered(Rect place) => place.Contains(Pointer) && Top.Clip.Contains(Event.Pointer);

    /// <summary>The left button goes down there with this event.</summary>
    public bool IsPressed(Rect place) => Event is { Kind: GuiEventKind.MouseDown, Code: 0 } && IsHovered(place);

    /// <summary>As wide as its text, unless told otherwise.</summary>
    /// <returns>where it stands</returns>
    public Rect Label(ReadOnlySpan<char> text, GuiStyle? style = null, float width = 0, float height = 0)
    {
        style ??= Skin.Label;
        var place = Fit(text, style, width, height);
        Paint(place, style, IsHovered(place));
        Write(place, text, style);
        return place;
    }

    /// <summary>Text that is put together here leaves nothing to collect.</summary>
    public Rect Label(ref DefaultInterpolatedStringHandler text, GuiStyle? style = null, float width = 0, float height = 0)
    {
        var place = Label(text.Text, style, width, height);
        // Clear gives up the handler's buffer, so it has to come after the last use of its text.
        text.Clear();
        return place;
    }

    public bool Button(ReadOnlySpan<char> text, GuiStyle? style = null, float width = 0, float height = 0)
    {
        style ??= Skin.Button;
        return Button(Fit(text, style, width, height), text, style);
    }

    /// <returns>whether it was pressed and let go with this event</returns>
    public bool Button(Rect place, ReadOnlySpan<char> text, GuiStyle? style = null)
    {
        style ??= Skin.Button;
        Paint(place, style, IsHovered(place));
        Write(place, text, style);
        return IsClicked(place);
    }

    /// <returns>the new value</returns>
    public bool Toggle(bool value, ReadOnlySpan<char> text, GuiStyle? style = null, float width = 0, float height = 0)
    {
        // A style from the caller leaves out the box: mark is then 0, which also takes away its
        // width and the shift of the text. Otherwise a font size of 16 gives a box of 16 and moves
        // the text by 24.
        var isPlain = style != null;
        style ??= Skin.Toggle;
        var mark = isPlain ? 0 : style.FontSize;
        var size = Measure(text, style.FontSize);
        var place = Next(width > 0 ? width : size.X + mark * 1.5f + 2 * style.Padding, height > 0 ? height : size.Y);
        if (!isPlain)
        {
            var box = new Rect(place.X, place.Y + (place.Height - mark) / 2, mark, mark);
            Paint(box, Skin.Button, IsHovered(place));
            if (value)
                Fill(new Rect(box.X + mark / 4, box.Y + mark / 4, mark / 2, mark / 2), style.TextColor);
        }
        Write(new Rect(place.X + mark * 1.5f, place.Y, place.Width - mark * 1.5f, place.Height), text, style);
        // A click turns the value round, and without one it comes back as it was. The box above
        // was still drawn with the old value.
        return value ^ IsClicked(place);
    }

    bool IsClicked(Rect place)
    {
        var onScreen = OnScreen(place);
        if (IsPressed(place))
        {
            // Only remembered here; the click is reported on release, when the same rectangle
            // comes by again.
            pressed = onScreen;
            Use();
        }
        else if (Event is { Kind: GuiEventKind.MouseUp, Code: 0 } && pressed == onScreen)
        {
            // Forgotten even when the pointer has moved away, so letting go outside ends the press
            // without a click.
            pressed = default;
            var isClick = IsHovered(place);
            Use();
            return isClick;
        }
        return false;
    }

    Rect Fit(ReadOnlySpan<char> text, GuiStyle style, float width, float height)
    {
        // Text is measured only if a side is left open; with both given, the zero size is not
        // read.
        var size = width > 0 && height > 0 ? default : Measure(text, style.FontSize);
        return Next(width > 0 ? width : size.X + 2 * style.Padding, height > 0 ? height : size.Y + 2 * style.Padding);
    }
}
