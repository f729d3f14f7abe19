namespace Halvor.Rendering;

/// <summary>By how much the mirrored picture is smaller.</summary>
public sealed class ZReflectionDownParameter(DownSample value, bool overridden = false) : VolumeParameter<DownSample>(value, overridden);
