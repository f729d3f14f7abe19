using DAraz.Pool;

namespace Orvex.ZUi;

/// <summary>One renderer of an effect, with the time that its particles have played.</summary>
public sealed class ZParticleItem : IObjPooled
{
    public Renderer? Renderer;
    public ParticleSystem? Particle;
    public float time;

    /// <summary>From the beginning up to its time, so that it goes on in phase.</summary>
    public void Play()
    {
        if (!Particle)
            return;
        Particle!.Simulate(time);
        Particle.Play();
    }

    public void OnRent() { }

    public void OnRecycle() => (Renderer, Particle, time) = (null, null, 0);

    public void Recycle() => ZObjectPool<ZParticleItem>.Shared.Recycle(this);
}
