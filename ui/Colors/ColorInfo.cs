/*
 * Pairs a colour with a text; nothing here syncs the two.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class ColorInfo
{
    public Color Color;
    public string Hex = "";
}
