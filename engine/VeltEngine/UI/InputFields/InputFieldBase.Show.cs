/*
 * Draws the field and translates between screen and text. Show refreshes text, scroll position and
 * caret after a change, Blink flips the caret in between, and Mark is handed to the caret to fill
 * its mesh. Places in Shown count UTF-16 units while the view counts shown characters, so
 * CharactersBefore converts on the way to the view and PlaceOf on the way back. PlaceAt and
 * PlaceInLine use that way back to find where the caret should go.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

public abstract partial class InputFieldBase<TText>
{
    const float BlinkTime = 0.5f;

    Caret? caret;
    /// <summary>
    /// Where the text rests when it is not shifted; taken once, at the first KeepInView, and the
    /// base of later shifts.
    /// </summary>
    Vector2? textPlace;
    float shownSince;

    /// <summary>The text with what is being composed at the caret.</summary>
    string Shown => composition == "" ? text_ : text_.Insert(edit.Caret, composition);

    void Show()
    {
        if (Placeholder is { } placeholder)
            placeholder.Enabled = Shown == "";
        if (TextComponent is not { } view)
            return;
        view.ShowPlain(wraps: lineType_ != LineType.SingleLine);
        view.text = hidesText_ ? new string('*', Shown.Length) : Shown;
        // Restarts the blinking, so the caret is in its visible half right after a change.
        shownSince = Time.UnscaledNow;
        // The caret is only made at the first focus. Once it exists, an unfocused field goes on
        // too: the text moves back to its beginning and Mark empties the mesh.
        if (!IsFocused && caret is null)
            return;
        caret ??= Caret.Add(view, Mark);
        KeepInView(view);
        caret.SetVerticesDirty();
        if (IsFocused)
            ShowToInputMethod(view);
    }

    /// <summary>Its window with proposals opens below the caret.</summary>
    void ShowToInputMethod(TText view)
    {
        // Uses the caret without the composition's length, so the window stays at the start of
        // what is composed.
        var at = view.CaretAt(TextEdit.CharactersBefore(Shown, edit.Caret));
        var camera = view.Canvas?.Root.EventCamera;
        var (foot, head) = (Screen(at.Bottom), Screen(at.Top));
        MainWindow.SetTextArea(new Rect(foot.X, foot.Y, 1, head.Y - foot.Y));

        Vector2 Screen(float y) => RectUtility.WorldToScreen(camera, view.Transform.TransformPoint(new Vector3(at.X, y)));
    }

    void Blink()
    {
        if (caret is null || TextComponent is not { } view)
            return;
        // Even half seconds show the caret and odd ones hide it: 0.7 s after the last change gives
        // 1, hidden. The mesh is only redrawn when this flips.
        var shows = (int)((Time.UnscaledNow - shownSince) / BlinkTime) % 2 == 0;
        if (shows == caret.Shows)
            return;
        caret.Shows = shows;
        caret.SetVerticesDirty();
    }

    /// <summary>Draws selection, caret and a line under what is composed.</summary>
    void Mark(UIMesh mesh)
    {
        if (!IsFocused || TextComponent is not { } view)
            return;
        if (edit.Start != edit.End)
            MarkRange(mesh, view, edit.Start, edit.End, null, new Color32(90, 150, 255, 110));
        // While composing, the caret is drawn behind the composition, although edit.Caret stays in
        // front of it.
        var at = view.CaretAt(TextEdit.CharactersBefore(Shown, edit.Caret + composition.Length));
        var thickness = (at.Top - at.Bottom) * 0.06f;
        if (composition != "")
            MarkRange(mesh, view, edit.Caret, edit.Caret + composition.Length, thickness, view.color);
        if (caret!.Shows)
            mesh.AddRectangle(new Vector2(at.X - thickness / 2, at.Bottom), new Vector2(at.X + thickness / 2, at.Top), default, Vector2.One, view.color);
    }

    /// <param name="height">Above the lower edge; null for whole lines.</param>
    void MarkRange(UIMesh mesh, TText view, int from, int to, float? height, Color32 color)
    {
        var (first, last) = (TextEdit.CharactersBefore(Shown, from), TextEdit.CharactersBefore(Shown, to));
        // Each round draws one rectangle for one line. With characters 2 to 6 and a new line
        // beginning at 5, the first covers places 2 to 4 and the second 5 to 6.
        for (var i = first; i < last;)
        {
            var start = view.CaretAt(i);
            var end = start;
            // A wrapped line ends where its last character does, not where the next line begins.
            for (i++; i <= last && view.CaretAt(i) is var next && next.Line == start.Line; i++)
                end = next;
            // The sum binds tighter than ??, so a null height makes it null and the line's top is
            // taken.
            mesh.AddRectangle(new Vector2(start.X, start.Bottom), new Vector2(end.X, start.Bottom + height ?? start.Top), default, Vector2.One, color);
        }
    }

    /// <summary>A text that is too long for what it stands in moves behind it, so that the caret shows.</summary>
    void KeepInView(TText view)
    {
        var rect = view.RectTransform;
        if (rect.Parent is not RectTransform window)
            return;
        var home = textPlace ??= rect.AnchoredPosition;
        if (!window.GetComponent<RectMask2D>())
            window.Scenode.AddComponent<RectMask2D>();
        // The present shift is taken out of the local position, so the limits below are measured
        // from the resting place and shifts do not add up.
        var moved = rect.AnchoredPosition - home;
        var origin = (Vector2)rect.LocalPosition - moved;
        var (first, last, at) = (view.CaretAt(0), view.CaretAt(view.Length), view.CaretAt(TextEdit.CharactersBefore(Shown, edit.Caret + composition.Length)));
        var area = window.Rect;
        // Wrapped texts only move vertically. The caret counts as having no width, so its X stands
        // for both of its edges.
        rect.AnchoredPosition = home + new Vector2(
            lineType_ == LineType.SingleLine ? Shift(moved.X, origin.X + first.X, origin.X + last.X, origin.X + at.X, origin.X + at.X, area.X, area.X + area.Width) : 0,
            Shift(moved.Y, origin.Y + last.Bottom, origin.Y + first.Top, origin.Y + at.Bottom, origin.Y + at.Top, area.Y, area.Y + area.Height));
    }

    /// <summary>The least move that brings the caret between the edges without leaving a gap.</summary>
    static float Shift(float present, float textMin, float textMax, float caretMin, float caretMax, float min, float max)
    {
        if (textMax - textMin <= max - min)
            return 0;
        // First the caret is brought inside, then gaps are closed. Window 0 to 100, text 0 to 250,
        // caret at 180, no shift yet: the caret needs -80, which lies within -150 to 0 and puts it
        // on the right edge. If the caret then goes back to 120, the shift stays at -80. Since the
        // text is longer than the window here, the clamp's limits are in order.
        present = Math.Min(Math.Max(present, min - caretMin), max - caretMax);
        return Math.Clamp(present, max - textMax, min - textMin);
    }

    int? PlaceAt(PointerEventData d)
    {
        if (TextComponent is not { } view || !RectUtility.ScreenToLocal(view.RectTransform, d.Position, d.PressCamera, out var local))
            return null;
        // Lines are searched from the first character on, so the first one whose bottom is not
        // above the point wins: a point above the text lands in the first line, one below it in
        // the last.
        return TextEdit.PlaceOf(Shown, Nearest(view, local.X, place => local.Y >= place.Bottom || place.Line == view.CaretAt(view.Length).Line));
    }

    /// <summary>
    /// Above the first line lies the start of the text, below the last its end. Taking text_
    /// instead of Shown is enough, as Take does not get here while composing.
    /// </summary>
    int PlaceInLine(int step)
    {
        if (TextComponent is not { } view)
            return edit.Caret;
        var from = view.CaretAt(TextEdit.CharactersBefore(text_, edit.Caret));
        var line = from.Line + step;
        return line < 0 ? 0 : line > view.CaretAt(view.Length).Line ? text_.Length : TextEdit.PlaceOf(text_, Nearest(view, from.X, place => place.Line == line));
    }

    /// <summary>The nearest place in the first line that fits.</summary>
    static int Nearest(TText view, float x, Func<CaretPlace, bool> isInLine)
    {
        // A line of -1 means none was found yet; the first place that fits fixes it, and later
        // places must be in the same one. On equal distance the earlier place stays. The result is
        // a number of shown characters, 0 if no line fits.
        var (nearest, distance, line) = (0, float.PositiveInfinity, -1);
        for (var i = 0; i <= view.Length; i++)
        {
            var place = view.CaretAt(i);
            if (line >= 0 ? place.Line != line : !isInLine(place))
                continue;
            line = place.Line;
            if (MathF.Abs(place.X - x) >= distance)
                continue;
            (nearest, distance) = (i, MathF.Abs(place.X - x));
        }
        return nearest;
    }
}
