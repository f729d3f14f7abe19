using VeltEngine.Sdft;

namespace VeltEngine.UI;

/// <summary>Text of older screens: whole sizes, and a bare font file in place of a font asset.</summary>
public class Text : SdfText
{
    static readonly Dictionary<Font, FontAsset> assets = [];

    [SerializeField] bool bestFit_;

    /// <summary>Null: the common font.</summary>
    public new Font? Font
    {
        get => base.Font?.SourceFont;
        set => base.Font = value is null ? null : AssetOf(value);
    }

    public new int FontSize { get => (int)base.FontSize; set => base.FontSize = value; }
    public new TextAnchor Alignment { get => (TextAnchor)base.Alignment; set => base.Alignment = (TextAlignment)value; }

    /// <summary>A text without room for all of it is shown smaller.</summary>
    public bool BestFit { get => bestFit_; set => Change(ref bestFit_, value); }

    private protected override float ShownSize
    {
        get
        {
            var size = base.ShownSize;
            if (bestFit_)
                for (var all = CountCharacters(Shown, RichText); size > 1 && CountFitting(Shown, size) < all;)
                    size--;
            return size;
        }
    }

    static FontAsset AssetOf(Font font)
    {
        if (!assets.TryGetValue(font, out var asset) || !asset)
            assets[font] = asset = new FontAsset { Name = font.Name, SourceFont = font };
        return asset;
    }
}
