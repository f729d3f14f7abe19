/*
 * Makes a DepthOfFieldMode into a setting that a volume can override.
 */
namespace Halvor.Rendering;

public sealed class DepthOfFieldModeParameter(DepthOfFieldMode v, bool overridden = false) : VolumeParameter<DepthOfFieldMode>(v, overridden);
