namespace Orvex.ZGame;

/// <summary>How much a part of a mix has of the whole.</summary>
public record struct MotionIndexAndWeight(int motionIndex, float weight);
