namespace Halvor.Rendering;

/// <summary>How the copies of a reflection lie along the line through the middle of the picture.</summary>
public enum LensFlareSpread { Uniform, Curve, Random }
