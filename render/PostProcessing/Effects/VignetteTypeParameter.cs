namespace Halvor.Rendering;

/// <summary>How the edges turn dark.</summary>
public sealed class VignetteTypeParameter(VignetteType v, bool overridden = false) : VolumeParameter<VignetteType>(v, overridden);
