namespace Orvex.ZUi;

/// <summary>The size that a text has in one language.</summary>
[Serializable]
public sealed class FontInfo
{
    public LanguageType Type;
    public float FondSize;
}
