namespace Orvex.ZUi;

/// <summary>The size of the font for texts of some length.</summary>
[Serializable]
public sealed class SizeRang
{
    public int maxLength, minLength, fontSize;
}
