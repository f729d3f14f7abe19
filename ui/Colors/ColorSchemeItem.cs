namespace Orvex.ZUi;

/// <summary>One colour of a scheme, on light ground and on dark.</summary>
[Serializable]
public sealed class ColorSchemeItem
{
    public ColorInfo LigthColorInfo = new(), DarkColorInfo = new();
    public string RichTag = "";
}
