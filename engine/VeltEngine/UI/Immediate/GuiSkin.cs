/*
 * Holds the default looks and sizes that Gui reads whenever a control is given no style. Styles
 * can't be changed once made, so a look is changed by putting a new GuiStyle in its property,
 * which shows at the next painting.
 */
namespace VeltEngine.UI.Immediate;

/// <summary>What controls look like that are given no style of their own.</summary>
public sealed class GuiSkin
{
    static readonly Color line = new(0.24f, 0.28f, 0.34f), hovered = new(0.32f, 0.4f, 0.5f);

    /// <summary>Null: the common font.</summary>
    public Sdft.FontAsset? Font { get; set; }

    /// <summary>
    /// Its font size also gives the height of controls that name none: 25 pixels for size 20.
    /// </summary>
    public GuiStyle Label { get; set; } = new();
    public GuiStyle Button { get; set; } = new() { Background = line, Hovered = hovered, Alignment = TextAnchor.MiddleCenter, Padding = 6 };
    public GuiStyle Toggle { get; set; } = new() { Alignment = TextAnchor.MiddleLeft };
    public GuiStyle TextField { get; set; } = new() { Background = new Color(0.05f, 0.06f, 0.08f, 0.9f), Alignment = TextAnchor.MiddleLeft, Padding = 4 };
    public GuiStyle Window { get; set; } = new() { Background = new Color(0.1f, 0.12f, 0.15f, 0.97f) };
    public GuiStyle Box { get; set; } = new() { Background = new Color(0, 0, 0, 0.25f), Padding = 4 };

    public float Spacing { get; set; } = 4;
    /// <summary>
    /// Also the least length of a thumb.
    /// </summary>
    public float ScrollbarWidth { get; set; } = 14;
    /// <summary>
    /// Centred in the bar: 10 in 14 leaves 2 pixels on each side.
    /// </summary>
    public float ThumbWidth { get; set; } = 10;
    public Color Track { get; set; } = new(0, 0, 0, 0.35f);
    public Color Thumb { get; set; } = hovered;
    public Color Selection { get; set; } = new(0.2f, 0.45f, 0.8f, 0.7f);
}
