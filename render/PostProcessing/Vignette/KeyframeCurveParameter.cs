/*
 * Lets a volume hold a KeyframeCurve as an overridable setting.
 */
namespace Halvor.Rendering;

public sealed class KeyframeCurveParameter(KeyframeCurve v, bool overridden = false) : VolumeParameter<KeyframeCurve>(v, overridden);
