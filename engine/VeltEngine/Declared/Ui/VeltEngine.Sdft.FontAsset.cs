/*
 * Font asset for SDF text, pairing a source font and material with a list of fallbacks.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Sdft;

public sealed class FontAsset : DataAsset
{
    public Font? SourceFont { get; set; }
    public Material Material { get; set; } = null!;
    /// <summary>
    /// Starts as an empty list, and entries may be null, so skip those when walking it.
    /// </summary>
    public List<FontAsset?> Fallbacks { get; set; } = [];
    public float BoldStrength { get; set; }
    public static FontAsset? CreateFromSystem(string family, string style, int size) => throw null!;
    public static void ClearGlyphs() => throw null!;
}
