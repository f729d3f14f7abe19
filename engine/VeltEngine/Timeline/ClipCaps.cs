namespace VeltEngine.Timeline;

/// <summary>What a clip can bear besides playing from its beginning to its end.</summary>
[Flags]
public enum ClipCaps { None = 0, Looping = 1, Extrapolation = 2, ClipIn = 4, SpeedMultiplier = 8, Blending = 16 }
