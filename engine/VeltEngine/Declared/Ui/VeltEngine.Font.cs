/*
 * Font object exposing metrics, its material and per-character glyph lookup.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public sealed class Font : VeltObject
{
    public Material Material => throw null!;
    public int FontSize => throw null!;
    public int LineHeight => throw null!;
    public int Ascent => throw null!;
    /// <summary>
    /// Static, so a handler is told which font through the argument.
    /// </summary>
    public static event Action<Font>? TextureRebuilt { add { } remove { } }
    public void RequestCharacters(string s, int size = 0, FontStyle style = 0) => throw null!;
    /// <summary>
    /// The bool tells whether g is usable; size and style default to zero, as in RequestCharacters.
    /// </summary>
    public bool GetCharacter(char c, out GlyphInfo g, int size = 0, FontStyle style = 0) => throw null!;
}
