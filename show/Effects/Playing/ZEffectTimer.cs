using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Says how long an effect takes where its particles don't tell: -1 for one that goes on. The build of the content reads it.</summary>
public sealed class ZEffectTimer : VeltBehaviour
{
    public float EffectTime = -1;
}
