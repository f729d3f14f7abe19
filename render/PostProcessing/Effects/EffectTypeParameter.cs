using Orvex.ZGame;

namespace Halvor.Rendering;

/// <summary>Which of the authored pictures.</summary>
public sealed class EffectTypeParameter(ScreenEffectType v, bool overridden = false) : VolumeParameter<ScreenEffectType>(v, overridden);
