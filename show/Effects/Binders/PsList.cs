using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Particles and graphs of one grade.</summary>
[Serializable]
public sealed class PsList
{
    public List<ParticleSystem> Items = [];
    public List<EffectGraph> VEItems = [];
}
