namespace Orvex.ZUi;

// Parts of texts, for scripts.
partial class ZText
{
    const string Ellipsis = "...";

    /// <summary>A text as far as there is room for it, or without its links and lines where those are drawn.</summary>
    public string GetOutputText(string inputText)
    {
        if (isUseCustomRichText_)
            return LinksAndLines().Replace(inputText, "");
        var fitting = CountFitting(inputText);
        return fitting > 0 && fitting < CountCharacters(inputText, RichText) ? Cut(inputText, fitting - 1, RichText) + Ellipsis : inputText;
    }

    /// <summary>The beginning of a text, with its tags.</summary>
    /// <param name="count">Of characters that show.</param>
    public string GetText(string text, int count) => Cut(text, count);

    /// <summary>The middle of a part of the text, or zero where it doesn't occur.</summary>
    public Vector3 GetCharPosition(string keyString)
    {
        var place = Shown.IndexOf(keyString);
        if (place < 0)
            return Vector3.Zero;
        ForceMeshUpdate();
        return (MiddleAt(place) + MiddleAt(place + keyString.Length)) / 2;
    }

    public void CopyText() => SystemClipboard.Text = isUseCustomRichText_ ? GetOutputText(text) : text;

    Vector3 MiddleAt(int place)
    {
        var i = 0;
        while (i < TextInfo.CharacterCount && TextInfo.Characters[i].Place < place)
            i++;
        ref readonly var character = ref TextInfo.Characters[i];
        return (character.BottomLeft + character.TopRight) / 2;
    }
}
