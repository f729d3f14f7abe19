/*
 * Sets the font size from the weighted length of the text, once on Awake and again whenever the
 * text component reports dirty vertices. Fit measures with LengthOf and looks the size up with
 * SizeFor. The result depends on the text and the ranges, not on the present size, so a repeated
 * call gives the same size.
 */
using System.Buffers;

namespace Orvex.ZUi;

/// <summary>Makes the font of the text beside it smaller the longer the text is. Chinese characters count twice, tags not at all.</summary>
public sealed class ZAutoTextSize : VeltBehaviour
{
    static readonly SearchValues<char> letters = SearchValues.Create("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ");

    /// <summary>From short to long texts.</summary>
    [SerializeField] List<SizeRang> sizeList_ = [];

    ZSdftText? sdftText_;

    protected override void Awake()
    {
        sdftText_ = GetComponent<ZSdftText>();
        if (!sdftText_)
            return;
        sdftText_!.VerticesDirty += Fit;
        Fit();
    }

    protected override void OnDestroy()
    {
        if (sdftText_)
            sdftText_!.VerticesDirty -= Fit;
    }

    void Fit()
    {
        if (sizeList_.Count > 0 && SizeFor(LengthOf(sdftText_!.text)) is { } size)
            sdftText_.FontSize = size;
    }

    int? SizeFor(int length)
    {
        // The last range has no upper end and the first no lower one. With 0-10 at size 30, 11-20
        // at 24 and 21-30 at 18, a length of 50 gives 18 and 15 gives 24.
        if (length >= sizeList_[^1].minLength)
            return sizeList_[^1].fontSize;
        if (length <= sizeList_[0].minLength)
            return sizeList_[0].fontSize;
        // Where ranges overlap the later one wins; a length in a gap gives null, and the font
        // keeps its size.
        return sizeList_.FindLast(range => range.minLength <= length && length <= range.maxLength)?.fontSize;
    }

    static int LengthOf(ReadOnlySpan<char> text)
    {
        var length = 0;
        for (var i = 0; i < text.Length; i++)
        {
            // Angle brackets count as a tag only with a Latin letter inside, so a bracketed 3 is
            // three characters. The jump lands on the closing bracket, and the loop steps past it.
            if (text[i] == '<' && text[i..].IndexOf('>') is > 0 and var end && text.Slice(i, end).ContainsAny(letters))
                i += end;
            else
                length += text[i] is >= '\u3400' and <= '\u4DBF' or >= '\u4E00' and <= '\u9FFF' or >= '\uFF01' and <= '\uFF60' ? 2 : 1;
        }
        return length;
    }
}
