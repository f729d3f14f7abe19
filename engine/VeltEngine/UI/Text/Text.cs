using VeltEngine.Sdft;

namespace VeltEngine.UI;

/// <summary>Text of older screens: whole sizes, and a bare font file in place of a font asset.</summary>
public class Text : SdfText
{
    static readonly Dictionary<Font, FontAsset> assets = [];

    /// <summary>Null: the common font.</summary>
    public new Font? Font
    {
        get => base.Font?.SourceFont;
        set => base.Font = value is null ? null : AssetOf(value);
    }

    public new int FontSize { get => (int)base.FontSize; set => base.FontSize = value; }
    public new TextAnchor Alignment { get => (TextAnchor)base.Alignment; set => base.Alignment = (TextAlignment)value; }

    static FontAsset AssetOf(Font font)
    {
        if (!assets.TryGetValue(font, out var asset) || !asset)
            assets[font] = asset = new FontAsset { Name = font.Name, SourceFont = font };
        return asset;
    }
}
