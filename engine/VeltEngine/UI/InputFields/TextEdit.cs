using System.Globalization;

namespace VeltEngine.UI;

/// <summary>A text with a caret and a selection, which reaches from the anchor to the caret. Places never split a character.</summary>
internal sealed class TextEdit
{
    public string Text { get; private set; } = "";
    public int Caret { get; private set; }
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public string Selected => Text[Start..End];

    /// <summary>A new text from outside. What stands after the caret usually stays, so the caret keeps its distance from the end.</summary>
    public void Reset(string text)
    {
        Caret = Anchor = Math.Max(0, text.Length - (Text.Length - Caret));
        Text = text;
    }

    public void MoveTo(int place, bool selects)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!selects)
            Anchor = Caret;
    }

    public void Select(int from, int to) => (Anchor, Caret) = (from, to);

    public void Replace(string with)
    {
        var start = Start;
        Text = string.Concat(Text.AsSpan(0, start), with, Text.AsSpan(End));
        Caret = Anchor = start + with.Length;
    }

    /// <summary>Erases the selection, or else what lies between the caret and a place.</summary>
    public void EraseTo(int place)
    {
        if (Start == End)
            Anchor = place;
        Replace("");
    }

    public int Next(int place) => place >= Text.Length ? Text.Length : place + StringInfo.GetNextTextElementLength(Text, place);

    public int Previous(int place)
    {
        var at = LineStart(place);
        if (at == place)
            return Math.Max(0, place - 1);
        while (Next(at) < place)
            at = Next(at);
        return at;
    }

    /// <summary>Behind the word that begins at or after a place.</summary>
    public int NextWord(int place)
    {
        while (place < Text.Length && !char.IsLetterOrDigit(Text[place]))
            place++;
        while (place < Text.Length && char.IsLetterOrDigit(Text[place]))
            place++;
        return place;
    }

    public int PreviousWord(int place)
    {
        while (place > 0 && !char.IsLetterOrDigit(Text[place - 1]))
            place--;
        while (place > 0 && char.IsLetterOrDigit(Text[place - 1]))
            place--;
        return place;
    }

    public int LineStart(int place) => place == 0 ? 0 : Text.LastIndexOf('\n', place - 1) + 1;
    public int LineEnd(int place) => Text.IndexOf('\n', place) is >= 0 and var end ? end : Text.Length;

    /// <summary>Between places in the text and numbers of shown characters.</summary>
    public static int CharactersBefore(string text, int place)
    {
        var count = 0;
        for (var i = 0; i < place; i++)
            if (!char.IsLowSurrogate(text[i]))
                count++;
        return count;
    }

    public static int PlaceOf(string text, int character)
    {
        var place = 0;
        for (; character > 0 && place < text.Length; character--)
            place += char.IsHighSurrogate(text[place]) && place + 1 < text.Length ? 2 : 1;
        return place;
    }
}
