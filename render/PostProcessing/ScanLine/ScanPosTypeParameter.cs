namespace Halvor.Rendering;

/// <summary>Whom a line runs away from.</summary>
public sealed class ScanPosTypeParameter(ScanPosType v, bool overridden = false) : VolumeParameter<ScanPosType>(v, overridden);
