namespace Orvex.ZGame;

public struct ChildMotionBlob
{
    /// <summary>At which numbers this clip plays alone.</summary>
    public Vector2 position2D;
    public FixedString128 clipName;
}
