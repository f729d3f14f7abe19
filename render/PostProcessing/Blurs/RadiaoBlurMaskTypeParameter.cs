namespace Halvor.Rendering;

/// <summary>Where a picture that is drawn out from a point stays sharp.</summary>
public sealed class RadiaoBlurMaskTypeParameter(RadiaoBlurMaskType value, bool overridden = false) : VolumeParameter<RadiaoBlurMaskType>(value, overridden);
