namespace Halvor.Rendering;

/// <summary>Whose motion blurs.</summary>
public sealed class MotionBlurModeParameter(MotionBlurMode value, bool overridden = false) : VolumeParameter<MotionBlurMode>(value, overridden);
