namespace Orvex.ZGame;

/// <summary>Where a slider stands for one body.</summary>
struct BodySlider
{
    /// <summary>How much it does for this build.</summary>
    public float Width;

    /// <summary>By how much more it does to the left of the middle, and to the right.</summary>
    public Vector2 Section;

    public float Value;

    /// <summary>The value that the bones have.</summary>
    public float Applied;
}
