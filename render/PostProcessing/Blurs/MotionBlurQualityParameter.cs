namespace Halvor.Rendering;

/// <summary>How many points the blur is made of.</summary>
public sealed class MotionBlurQualityParameter(MotionBlurQuality value, bool overridden = false) : VolumeParameter<MotionBlurQuality>(value, overridden);
