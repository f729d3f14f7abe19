/*
 * A curve setting, possibly null, that switches to the target instead of blending.
 */
namespace VeltEngine;

public class CurveParameter(TextureCurve? v, bool overridden = false) : VolumeParameter<TextureCurve?>(v, overridden);
