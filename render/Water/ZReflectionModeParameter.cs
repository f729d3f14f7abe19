namespace Halvor.Rendering;

/// <summary>What water mirrors besides the sky.</summary>
public sealed class ZReflectionModeParameter(ZReflectionMode value, bool overridden = false) : VolumeParameter<ZReflectionMode>(value, overridden);
