using System.Globalization;
using System.Runtime.InteropServices;

namespace VeltEngine.Sdft;

/// <summary>A font for texts: its file, the fonts that help out, and the look that texts have unless they choose another.</summary>
public sealed class FontAsset : DataAsset
{
    const string BuiltInAddress = "Fonts & Materials/common SDF";

    static FontAsset? common;

    [SerializeField] Font? sourceFont_;
    [SerializeField] Material? material_;
    [SerializeField] List<FontAsset?> fallbacks_ = [];
    [SerializeField] float boldStrength_ = 0.1f;

    /// <summary>Null in the stored asset stands for the file of the common font.</summary>
    public Font? SourceFont { get => sourceFont_ ? sourceFont_ : ReferenceEquals(this, common) ? null : Common?.SourceFont; set => sourceFont_ = value; }
    public Material Material { get => material_ ? material_! : material_ = NewMaterial(Name); set => material_ = value; }
    /// <summary>Asked in order for characters that the font lacks, each with its own fallbacks.</summary>
    public List<FontAsset?> Fallbacks { get => fallbacks_; set => fallbacks_ = value; }
    /// <summary>How far bold text grows, as a part of the distance that glyphs are stored with.</summary>
    public float BoldStrength { get => boldStrength_; set => boldStrength_ = value; }

    /// <summary>The font of texts that name none.</summary>
    internal static FontAsset? Common => common ? common : common = BuiltIn.Load<FontAsset>(BuiltInAddress);

    /// <summary>
    /// A font made now for a family that systems have, null for others. All stand for the font that we ship, so that all
    /// machines show the same text.
    /// </summary>
    public static FontAsset? CreateFromSystem(string family, string style, int size) =>
        ShippedFonts.Contains(family) && Common is { } shipped ? new FontAsset { Name = family, SourceFont = shipped.SourceFont } : null;

    static readonly HashSet<string> ShippedFonts = new(StringComparer.OrdinalIgnoreCase)
    {
        "WenQuanYi Micro Hei", "Arial", "Segoe UI", "Tahoma", "Microsoft YaHei", "Microsoft JhengHei", "SimHei", "SimSun", "Malgun Gothic", "Yu Gothic", "Yu Gothic UI", "Meiryo", "MS Gothic",
        "Leelawadee UI", "Segoe UI Symbol",
    };

    /// <summary>Drops all drawn glyphs; they are drawn again where they still show.</summary>
    public static void ClearGlyphs() => SdfAtlas.Clear();

    internal static Material NewMaterial(string name) => new(Shader.Find("Velt/SdfText")!) { Name = name };

    /// <summary>Font and glyph of a character; where no font has it, the box of this one. Dates and numbers bring spaces that few fonts have.</summary>
    internal (FontFile Font, int Glyph) Find(int character)
    {
        if (TryFind(character, 0, out var found) || IsSpace(character) && TryFind(' ', 0, out found))
            return found;
        return (SourceFont?.File ?? throw new InvalidOperationException($"Font {Name} has no font file."), 0);
    }

    static bool IsSpace(int character) => CharUnicodeInfo.GetUnicodeCategory(character) == UnicodeCategory.SpaceSeparator;

    bool TryFind(int character, int depth, out (FontFile, int) found)
    {
        found = default;
        if (SourceFont is { } source && source.File.GlyphOf(character) is > 0 and var glyph)
        {
            found = (source.File, glyph);
            return true;
        }
        // Fallbacks may lead back here.
        if (depth < 4)
            foreach (var fallback in CollectionsMarshal.AsSpan(fallbacks_))
                if (fallback && fallback!.TryFind(character, depth + 1, out found))
                    return true;
        return false;
    }
}
