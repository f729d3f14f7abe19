namespace Orvex.ZUi;

/// <summary>The colour of a lag of so many milliseconds and more.</summary>
[Serializable]
public struct LagColor
{
    public Color FontColor;
    public int MinimumLag;
}
