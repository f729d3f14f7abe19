/*
 * Turns a frame's input events into edits of the field. OnUpdateSelected hands text to Insert,
 * compositions to Compose and keys to Take. These work on the shared TextEdit and end in Changed
 * after an edit of the text, or in Show when only the caret, the selection or the composition
 * moved. While a composition is open Take ignores keys, so Return does not submit and Backspace
 * does not erase.
 */
using System.Text;
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

public abstract partial class InputFieldBase<TText>
{
    /// <summary>Once a frame while selected: takes the frame's events in their order, keys with their repetitions.</summary>
    public virtual void OnUpdateSelected(BaseEventData d)
    {
        if (IsFocused && !IsInteractable())
            Leave();
        if (!IsFocused)
            return;
        // Focus is asked for again before each event, because Return or Escape can leave the field
        // midway; the rest of the frame's events are then dropped.
        for (var i = 0; i < Input.Events.Count && IsFocused; i++)
        {
            var e = Input.Events[i];
            switch (e.Kind)
            {
                case InputKind.Text: Insert(e.Text ?? ""); break;
                case InputKind.Composition: Compose(e.Text ?? ""); break;
                case InputKind.KeyDown: Take((KeyCode)e.Code, i); break;
            }
        }
        Blink();
        d.Use();
    }

    void Compose(string composed)
    {
        if (composed == composition)
            return;
        // What is selected makes way for the first composed character.
        if (composed != "" && edit.Start != edit.End)
        {
            // Erasing puts the caret at the start of the selection, where Shown then inserts the
            // composition. Changed is needed because text_ got shorter; the composition itself is
            // not part of it.
            edit.Replace("");
            composition = composed;
            Changed();
            return;
        }
        composition = composed;
        Show();
    }

    void Insert(string typed)
    {
        // Typed text ends the composition; otherwise Shown would still contain it beside the
        // inserted characters.
        composition = "";
        var accepted = new StringBuilder();
        // What is selected will be replaced, so it does not count: limit 10, text 8 and selection
        // 3 leave room for 5. A text set by code may exceed the limit; room is then negative and
        // nothing is accepted.
        var room = characterLimit_ == 0 ? int.MaxValue : characterLimit_ - (text_.Length - (edit.End - edit.Start));
        foreach (var rune in Clean(typed).EnumerateRunes())
        {
            if (Rune.IsControl(rune) && rune.Value != '\n')
                continue;
            var added = rune.ToString();
            // The validator sees the text before the insertion, with an index that counts what was
            // accepted so far. Surrogate pairs do not fit in its one char and skip it.
            if (OnValidate is { } validate && added.Length == 1)
                added = validate(text_, edit.Start + accepted.Length, added[0]) is not '\0' and var taken ? taken.ToString() : "";
            if (accepted.Length + added.Length > room)
                break;
            accepted.Append(added);
        }
        if (accepted.Length == 0)
        {
            // The selection stays as nothing replaces it, but a composition cleared above must
            // still vanish from the view.
            Show();
            return;
        }
        edit.Replace(accepted.ToString());
        Changed();
    }

    void Take(KeyCode key, int place)
    {
        // Keys belong to the input method while it composes.
        if (composition != "")
            return;
        // Modifiers are read as they were at this event, not at the end of the frame, so quick key
        // sequences keep their meaning.
        var selects = Input.WasHeldAt(place, KeyCode.LeftShift) || Input.WasHeldAt(place, KeyCode.RightShift);
        var control = Input.WasHeldAt(place, KeyCode.LeftControl) || Input.WasHeldAt(place, KeyCode.RightControl)
            || Input.WasHeldAt(place, KeyCode.LeftSuper) || Input.WasHeldAt(place, KeyCode.RightSuper);
        var hasSelection = edit.Start != edit.End;
        if (control)
            key = KeyLayout.Typed(key);
        switch (key)
        {
            // These two must stand before the plain arrows: with 2 to 5 selected, left goes to 2
            // and right to 5 instead of one step from the caret.
            case KeyCode.LeftArrow when hasSelection && !selects: MoveTo(edit.Start, false); break;
            case KeyCode.RightArrow when hasSelection && !selects: MoveTo(edit.End, false); break;
            case KeyCode.LeftArrow: MoveTo(control ? edit.PreviousWord(edit.Caret) : edit.Previous(edit.Caret), selects); break;
            case KeyCode.RightArrow: MoveTo(control ? edit.NextWord(edit.Caret) : edit.Next(edit.Caret), selects); break;
            case KeyCode.UpArrow: MoveTo(PlaceInLine(-1), selects); break;
            case KeyCode.DownArrow: MoveTo(PlaceInLine(1), selects); break;
            case KeyCode.Home: MoveTo(control ? 0 : edit.LineStart(edit.Caret), selects); break;
            case KeyCode.End: MoveTo(control ? text_.Length : edit.LineEnd(edit.Caret), selects); break;

            // The target only matters without a selection; EraseTo otherwise removes the selection
            // and ignores it.
            case KeyCode.Backspace: Erase(control ? edit.PreviousWord(edit.Caret) : edit.Previous(edit.Caret)); break;
            case KeyCode.Delete: Erase(control ? edit.NextWord(edit.Caret) : edit.Next(edit.Caret)); break;

            case KeyCode.A when control:
                edit.Select(0, text_.Length);
                Show();
                break;
            case KeyCode.C or KeyCode.X when control && hasSelection && !hidesText_:
                SystemClipboard.Text = edit.Selected;
                if (key == KeyCode.X)
                    Erase(edit.Caret);
                break;
            case KeyCode.V when control: Insert(SystemClipboard.Text); break;

            case KeyCode.Return or KeyCode.KeypadEnter when lineType_ == LineType.MultiLineNewline: Insert("\n"); break;
            case KeyCode.Return or KeyCode.KeypadEnter: Submit(); break;
            case KeyCode.Escape: Cancel(); break;
        }
    }

    void Erase(int to)
    {
        // At either end of the text there is nothing to erase, and returning here keeps
        // OnValueChanged quiet.
        if (edit.Start == edit.End && to == edit.Caret)
            return;
        edit.EraseTo(to);
        Changed();
    }
}
