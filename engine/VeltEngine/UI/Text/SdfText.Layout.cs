/*
 * Measures text without making a mesh, for the layout system and for callers that ask what fits.
 * Each measurement reads the string into markup and has layout arrange the result. Both are shared
 * by all texts, so results must be taken before another text is read or arranged. The last
 * preferred size is kept together with the width it was measured for.
 */
namespace VeltEngine.Sdft;

public partial class SdfText
{
    // Shared by all texts: what they work out is kept in their mesh and text info.
    static readonly TextMarkup markup = new();
    static readonly TextLayout layout = new();

    (float Width, Vector2 Size)? preferred;

    public Vector2 GetPreferredValues(string s, float width = float.PositiveInfinity) => Measure(s, width);

    /// <summary>How many characters of a text have room in the present rectangle.</summary>
    public int CountFitting(string s) => CountFitting(s, fontSize_);

    private protected int CountFitting(ReadOnlySpan<char> s, float size)
    {
        if (Font is not { } font)
            return 0;
        var area = RectTransform.Rect;
        markup.Read(s, size, style_, richText_);
        layout.Arrange(markup.Characters, new TextLayout.Settings(font, size, area.Width - margin_.X - margin_.Z, area.Height - margin_.Y - margin_.W,
            wrapping_, Overflow.Truncate, characterSpacing_, lineSpacing_));
        // Read after Arrange, which gets this same list and cuts it to what fits.
        return markup.Characters.Count;
    }

    Vector2 Measure(ReadOnlySpan<char> s, float width)
    {
        if (s.Length == 0 || Font is not { } font)
            return default;
        markup.Read(s, fontSize_, style_, richText_ && !isPlain, !isPlain);
        // Margins come off the width here and go back onto the result: at width 200 with 10 on
        // each side, the text gets 180. Without a finite width there is nothing to wrap at.
        layout.Arrange(markup.Characters, new TextLayout.Settings(font, fontSize_, width - margin_.X - margin_.Z, float.PositiveInfinity,
            wrapping_ && float.IsFinite(width), Overflow.Overflow, characterSpacing_, lineSpacing_));
        return layout.Size + new Vector2(margin_.X + margin_.Z, margin_.Y + margin_.W);
    }

    Vector2 PreferredSize(float width)
    {
        // Only one width is remembered, so asking for another measures again. Infinity equals
        // itself and is found too.
        if (preferred is not { } known || known.Width != width)
            preferred = known = (width, Measure(Shown, width));
        return known.Size;
    }

    public virtual void CalculateLayoutInputHorizontal() { }
    public virtual void CalculateLayoutInputVertical() { }
    public virtual float minWidth => 0;
    public virtual float preferredWidth => PreferredSize(float.PositiveInfinity).X;
    public virtual float flexibleWidth => -1;
    public virtual float minHeight => 0;
    /// <summary>At the present width.</summary>
    public virtual float preferredHeight => PreferredSize(wrapping_ ? RectTransform.Rect.Width : float.PositiveInfinity).Y;
    public virtual float flexibleHeight => -1;
    public virtual int layoutPriority => 0;
}
