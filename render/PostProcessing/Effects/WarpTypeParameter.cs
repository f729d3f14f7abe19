namespace Halvor.Rendering;

/// <summary>Which of the authored ways to distort the air.</summary>
public sealed class WarpTypeParameter(WarpType v, bool overridden = false) : VolumeParameter<WarpType>(v, overridden);
