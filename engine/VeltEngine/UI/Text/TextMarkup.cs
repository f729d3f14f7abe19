/*
 * Turns marked-up text into a flat list of characters, each carrying the style in force where it
 * stands, and a list of links. One running `style` is changed by opening tags and put back by
 * closing ones, with `open` remembering what was in force before each. Named styles feed their own
 * text through the same reader, with `depth` counting how far they are nested. The lists are
 * cleared and refilled by each public `Read`, so a caller must be done with the old result first.
 */
using System.Globalization;

namespace VeltEngine.Sdft;

/// <summary>Reads tags and typed escapes out of a text. Tags that it does not know are text.</summary>
internal sealed class TextMarkup
{
    const int DeepestStyle = 4;

    /// <summary>The closing tags of a named style are read where it ends.</summary>
    readonly record struct OpenTag(string Name, StyledCharacter Before, int Link, string Closing);

    readonly List<StyledCharacter> characters = [];
    readonly List<LinkInfo> links = [];
    readonly List<OpenTag> open = [];
    StyledCharacter style;
    int depth;

    public List<StyledCharacter> Characters => characters;
    public List<LinkInfo> Links => links;

    public void Read(ReadOnlySpan<char> text, float size, FontStyle plainStyle, bool tags, bool escapes = true)
    {
        characters.Clear();
        links.Clear();
        open.Clear();
        style = new StyledCharacter(0, size, plainStyle, null, 255, false, 0);
        Read(text, size, tags, escapes);
        // Tags left open are closed from the latest back, so links still get their length and
        // named styles their closing text.
        while (open.Count > 0)
            Close(open[^1].Name, size);
    }

    void Read(ReadOnlySpan<char> text, float size, bool tags, bool escapes)
    {
        for (var i = 0; i < text.Length;)
        {
            var rest = text[i..];
            // What a named style puts in stands where its tag does.
            if (depth == 0)
                style.Place = i;
            // An unknown escape is not consumed: its backslash goes on as an ordinary character.
            if (escapes && rest[0] == '\\' && ReadEscape(rest, out var escaped, out var length))
                Add(escaped);
            else if (!tags || rest[0] != '<' || !ReadTag(rest, size, out length))
            {
                // Reached also when `ReadTag` refuses, so the length is set anew and just the "<"
                // is taken as text. A surrogate pair becomes one character; a carriage return is
                // skipped.
                length = rest.Length > 1 && char.IsSurrogatePair(rest[0], rest[1]) ? 2 : 1;
                if (rest[0] != '\r')
                    Add(length == 2 ? char.ConvertToUtf32(rest[0], rest[1]) : rest[0]);
            }
            i += length;
        }
    }

    void Add(int code) => characters.Add(style with { Code = code });

    static bool ReadEscape(ReadOnlySpan<char> text, out int code, out int length)
    {
        (code, length) = text.Length < 2 ? (0, 0) : text[1] switch { 'n' => ('\n', 2), 't' => ('\t', 2), _ => (0, 0) };
        if (length == 0 && text.Length >= 6 && text[1] == 'u' && int.TryParse(text.Slice(2, 4), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out code))
            length = 6;
        return length > 0;
    }

    bool ReadTag(ReadOnlySpan<char> text, float size, out int length)
    {
        var end = text.IndexOf('>');
        length = end + 1;
        // Refuses a missing ">" (-1) and an empty "<>" (1), so the tag below has at least one
        // character.
        if (end < 2)
            return false;
        var tag = text[1..end];
        if (tag[0] == '/')
            return Close(tag[1..].ToString(), size);
        var split = tag.IndexOf('=');
        var name = (split < 0 ? tag : tag[..split]).ToString();
        return Open(name, split < 0 ? "" : tag[(split + 1)..].Trim('"').ToString(), size);
    }

    bool Open(string name, string value, float size)
    {
        var before = style;
        var (link, closing) = (-1, "");
        switch (name)
        {
            // Has no end, so it returns before it could be put among the open tags.
            case "br": Add('\n'); return true;
            case "b": style.Style |= FontStyle.Bold; break;
            case "i": style.Style |= FontStyle.Italic; break;
            case "u": style.Style |= FontStyle.Underline; break;
            case "s": style.Style |= FontStyle.Strikethrough; break;
            case "nobr": style.KeepsTogether = true; break;
            case "color" when Color.TryParseHtml(value, out var color): (style.Color, style.Alpha) = ((Color32)color, ((Color32)color).A); break;
            case "alpha" when byte.TryParse(value.TrimStart('#'), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var alpha): style.Alpha = alpha; break;
            case "size" when ReadSize(value, size, out var read): style.Size = read; break;
            case "link":
                link = links.Count;
                links.Add(new LinkInfo { Id = value, Text = "", FirstCharacter = characters.Count });
                break;
            case "style" when depth < DeepestStyle && StyleSheet.Default?.Find(value) is { } named:
                closing = named.Closing;
                // The opening text is read before the style itself is listed, so tags it opens
                // stand below it in `open`. Ending a style does not undo them; its closing text
                // has to.
                ReadPart(named.Opening, size);
                break;
            default: return false;
        }
        open.Add(new OpenTag(name, before, link, closing));
        return true;
    }

    /// <summary>Styles may use others, but not without end.</summary>
    void ReadPart(string text, float size)
    {
        // Besides limiting the nesting, a depth above 0 holds `Place` still while inserted text is
        // read.
        depth++;
        Read(text, size, tags: true, escapes: true);
        depth--;
    }

    bool Close(string name, float size)
    {
        // Finds the nearest open tag of that name, which need not be the latest opened. A closing
        // tag without one is shown as text.
        var at = open.FindLastIndex(tag => tag.Name == name);
        if (at < 0)
            return false;
        var tag = open[at];
        // Must come before the closing text is read, or a closing tag of the same name in there
        // would find this entry again.
        open.RemoveAt(at);
        if (tag.Link >= 0)
            EndLink(tag.Link);
        if (tag.Closing != "")
            ReadPart(tag.Closing, size);
        // Only what this tag changed goes back: tags may overlap.
        switch (name)
        {
            // Reads as style & (~Bold | before): other bits stay, and bold stays just where it was
            // on before the tag. In a text that is bold throughout, the end of a b tag therefore
            // changes nothing.
            case "b": style.Style &= ~FontStyle.Bold | tag.Before.Style; break;
            case "i": style.Style &= ~FontStyle.Italic | tag.Before.Style; break;
            case "u": style.Style &= ~FontStyle.Underline | tag.Before.Style; break;
            case "s": style.Style &= ~FontStyle.Strikethrough | tag.Before.Style; break;
            case "nobr": style.KeepsTogether = tag.Before.KeepsTogether; break;
            case "color": (style.Color, style.Alpha) = (tag.Before.Color, tag.Before.Alpha); break;
            case "alpha": style.Alpha = tag.Before.Alpha; break;
            case "size": style.Size = tag.Before.Size; break;
        }
        return true;
    }

    void EndLink(int index)
    {
        var link = links[index];
        link.Length = characters.Count - link.FirstCharacter;
        link.Text = string.Concat(characters.Skip(link.FirstCharacter).Select(c => char.ConvertFromUtf32(c.Code)));
        links[index] = link;
    }

    /// <summary>A size, a part of the text's in percent, or a difference from it.</summary>
    static bool ReadSize(string value, float size, out float read)
    {
        var percent = value.EndsWith('%');
        if (!float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out read))
            return false;
        // For a text size of 40, "50%" gives 20, "+4" gives 44, "-4" gives 36 and "24" gives 24.
        // The base is the text's size, not that of an enclosing tag, so nested sizes do not
        // multiply. An empty value has failed to parse above, so `value[0]` exists.
        read = percent ? size * read / 100 : value[0] is '+' or '-' ? size + read : read;
        // Zero and less are refused, which leaves the tag standing as text.
        return read > 0;
    }
}
