namespace Orvex.Utility;

/// <summary>A size of a screen in pixels.</summary>
public sealed class DisplayScreenInfo(int width, int height)
{
    public int Width { get; set; } = width;
    public int Height { get; set; } = height;
}
