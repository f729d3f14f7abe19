namespace Orvex.ZUi;

/// <summary>One renderer of an effect, with the time at which its particles began.</summary>
public sealed class ZParticleItem : IObjPooled
{
    public Renderer? Renderer;
    public ParticleSystem? Particle;
    public double Begun;

    /// <summary>From the beginning up to now, so that it goes on in phase.</summary>
    public void Play(double now)
    {
        if (!Particle)
            return;
        Particle!.Simulate((float)(now - Begun));
        Particle.Play();
    }

    public void OnRent() { }

    public void OnRecycle() => (Renderer, Particle, Begun) = (null, null, 0);

    public void Recycle() => ZObjectPool<ZParticleItem>.Shared.Recycle(this);
}
