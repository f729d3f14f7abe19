namespace Halvor.Rendering;

/// <summary>What decides which parts of the picture are sharp.</summary>
public sealed class BlurTypeParameter(BlurType value, bool overridden = false) : VolumeParameter<BlurType>(value, overridden);
