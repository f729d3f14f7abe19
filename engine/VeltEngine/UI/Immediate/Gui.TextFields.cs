/*
 * Text fields of one line, which share a single TextEdit because just one field has the keys at a
 * time. The focus is a window and a field name; a press sets it through Enter, and LeaveField
 * clears it. While focused, TextField gives events to Take, which edits the TextEdit, and then
 * copies the result to the caller's text. PaintField draws from the same state, including the
 * composition: text of an input method that isn't part of the field's text yet.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI.Immediate;

public sealed partial class Gui
{
    readonly TextEdit edit = new();
    (GuiBehaviour? Owner, string Name) focus = (null, "");
    string composition = "";

    /// <summary>Of the text field of this window that has the keys; empty when none has.</summary>
    public string FocusedField => ReferenceEquals(focus.Owner, owner) ? focus.Name : "";

    /// <summary>One line of text. Its name tells it from others of the window.</summary>
    /// <returns>whether the text has changed with this event</returns>
    public bool TextField(string name, ref string text, GuiStyle? style = null, float width = 0, float height = 0)
    {
        style ??= Skin.TextField;
        var place = Next(width, height > 0 ? height : LineHeight(style.FontSize) + 2 * style.Padding);
        if (IsPressed(place))
        {
            // GuiCanvas leaves the field before it sends a press, so a press here enters anew and
            // one elsewhere ends the typing.
            if (FocusedField != name)
                Enter(name, text);
            edit.MoveTo(PlaceAt(Pointer.X - place.X - style.Padding, style.FontSize), selects: false);
            Use();
        }
        var isFocused = FocusedField == name;
        // The caller's text wins when it was changed outside. PaintField relies on this, as it
        // cuts text at the places of edit.
        if (isFocused && edit.Text != text)
            edit.Reset(text);
        if (IsPainting)
            PaintField(place, text, style, isFocused);
        else if (isFocused && Take())
        {
            text = edit.Text;
            return true;
        }
        return false;
    }

    internal void LeaveField()
    {
        // Without a focus of its own it leaves Input.IsTyping as others have set it.
        if (focus.Owner is null)
            return;
        focus = (null, "");
        composition = "";
        Input.IsTyping = false;
    }

    void Enter(string name, string text)
    {
        EventSystem.Current?.SetSelected(null);
        focus = (owner, name);
        edit.Reset(text);
        // Set last, so that nothing the deselection above sets off can undo it.
        Input.IsTyping = true;
    }

    /// <summary>Also reads the event when it changes nothing, so that nobody else does.</summary>
    bool Take()
    {
        var before = edit.Text;
        switch (Event.Kind)
        {
            case GuiEventKind.Text:
                composition = "";
                edit.Replace(OneLine(Event.Text));
                break;
            case GuiEventKind.Composition: composition = Event.Text ?? ""; break;
            // Keys during a composition are left alone, since they work on the composition and not
            // on the text.
            case GuiEventKind.Key when composition == "": Press((KeyCode)Event.Code); break;
            default: return false;
        }
        Use();
        return edit.Text != before;
    }

    void Press(KeyCode key)
    {
        var selects = IsHeld(KeyCode.LeftShift) || IsHeld(KeyCode.RightShift);
        var control = IsHeld(KeyCode.LeftControl) || IsHeld(KeyCode.RightControl) || IsHeld(KeyCode.LeftSuper) || IsHeld(KeyCode.RightSuper);
        if (control)
            key = KeyLayout.Typed(key);
        // Plain letters do nothing here; they arrive as Text events.
        switch (key)
        {
            case KeyCode.LeftArrow: edit.MoveTo(control ? edit.PreviousWord(edit.Caret) : edit.Previous(edit.Caret), selects); break;
            case KeyCode.RightArrow: edit.MoveTo(control ? edit.NextWord(edit.Caret) : edit.Next(edit.Caret), selects); break;
            case KeyCode.Home: edit.MoveTo(0, selects); break;
            case KeyCode.End: edit.MoveTo(edit.Text.Length, selects); break;
            case KeyCode.Backspace: edit.EraseTo(control ? edit.PreviousWord(edit.Caret) : edit.Previous(edit.Caret)); break;
            case KeyCode.Delete: edit.EraseTo(control ? edit.NextWord(edit.Caret) : edit.Next(edit.Caret)); break;
            case KeyCode.A when control: edit.Select(0, edit.Text.Length); break;
            case KeyCode.C or KeyCode.X when control && edit.Selected != "":
                // Copied before the replacement below, which removes the selection.
                SystemClipboard.Text = edit.Selected;
                if (key == KeyCode.X)
                    edit.Replace("");
                break;
            case KeyCode.V when control: edit.Replace(OneLine(SystemClipboard.Text)); break;
            case KeyCode.Return or KeyCode.KeypadEnter or KeyCode.Escape: LeaveField(); break;
        }
    }

    /// <summary>
    /// Asks for the moment of this event among the frame's events, so a Shift released later in the
    /// same frame still counts.
    /// </summary>
    bool IsHeld(KeyCode key) => Input.WasHeldAt(Event.Place, key);

    /// <summary>
    /// A pasted "a\r\nb" becomes "a b"; null becomes empty.
    /// </summary>
    static string OneLine(string? typed) => (typed ?? "").ReplaceLineEndings(" ");

    int PlaceAt(float x, float fontSize)
    {
        // Walks to the first letter whose middle lies right of x. For a letter from 20 to 30, x =
        // 24 gives the place before it and 25 the place after.
        var place = 0;
        while (place < edit.Text.Length)
        {
            var next = edit.Next(place);
            var (left, right) = (Measure(edit.Text.AsSpan(0, place), fontSize).X, Measure(edit.Text.AsSpan(0, next), fontSize).X);
            if (x < (left + right) / 2)
                break;
            place = next;
        }
        return place;
    }

    void PaintField(Rect place, string text, GuiStyle style, bool isFocused)
    {
        Paint(place, style, IsHovered(place));
        // Cut at the field's own edges.
        using var _ = Area(place);
        var inside = new Rect(0, 0, place.Width, place.Height);
        if (!isFocused)
        {
            Write(inside, text, style);
            return;
        }
        var size = style.FontSize;
        // Width up to the caret. In a field 100 wide with padding 4, a width of 120 shifts the
        // text by -30, which puts the caret at 94 to 96, just inside the right padding.
        var before = Measure(text.AsSpan(0, edit.Caret), size).X;
        var composed = composition == "" ? 0 : Measure(composition, size).X;
        // A caret further to the right pulls the text with it.
        inside.X = Math.Min(0, place.Width - 2 * style.Padding - before - composed - 2);
        var (left, line) = (inside.X + style.Padding, LineHeight(size));
        var top = (place.Height - line) / 2;
        // Drawn before the text, so that the letters lie on top.
        if (edit.Start != edit.End)
        {
            var start = Measure(text.AsSpan(0, edit.Start), size).X;
            Fill(new Rect(left + start, top, Measure(text.AsSpan(edit.Start, edit.End - edit.Start), size).X, line), Skin.Selection);
        }
        // The text is written in two parts with the composition between them, which pushes what
        // follows the caret to the right.
        Write(inside, text.AsSpan(0, edit.Caret), style);
        Write(inside with { X = inside.X + before }, composition, style);
        Write(inside with { X = inside.X + before + composed }, text.AsSpan(edit.Caret), style);
        Fill(new Rect(left + before + composed, top, 2, line), style.TextColor);
    }
}
