/*
 * Selectable picks one of these colours by state, multiplies it by Multiplier and fades to it over
 * FadeDuration.
 */
namespace VeltEngine.UI;

/// <summary>Tints of a control's states.</summary>
[Serializable]
public struct ColorBlock
{
    public Color Normal, Highlighted, Pressed, Selected, Disabled;
    public float Multiplier, FadeDuration;

    /// <summary>
    /// A zeroed struct would have multiplier 0 and turn each tint to nothing.
    /// </summary>
    public static ColorBlock Default => new()
    {
        Normal = Color.White,
        Highlighted = new Color32(245, 245, 245, 255),
        Pressed = new Color32(200, 200, 200, 255),
        Selected = new Color32(245, 245, 245, 255),
        Disabled = new Color32(200, 200, 200, 128),
        Multiplier = 1,
        FadeDuration = 0.1f,
    };
}
