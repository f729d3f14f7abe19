/*
 * Controls playback and start values of a particle effect, whose drawing side is ParticleRenderer.
 * Playback calls include child systems unless told otherwise.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class ParticleSystem : Component
{
    public float Time => throw null!;
    public float SimulationSpeed { get; set; }
    public int MaxParticles { get; set; }
    public int ParticleCount => throw null!;
    public bool IsPlaying => throw null!;
    public bool IsPaused => throw null!;
    public MinMax StartLifetime { get; set; }
    public MinMax StartSize { get; set; }
    public MinMax StartSpeed { get; set; }
    public EmitterShape Shape { get; set; }
    public void Play(bool children = true) => throw null!;
    /// <summary>
    /// By default live particles are not cleared; pass clear as true to remove them too.
    /// </summary>
    public void Stop(bool children = true, bool clear = false) => throw null!;
    public void Pause(bool children = true) => throw null!;
    public void Clear(bool children = true) => throw null!;
    /// <summary>
    /// Restart defaults to true, so stepping through several calls needs false after the first.
    /// </summary>
    public void Simulate(float seconds, bool children = true, bool restart = true) => throw null!;
    public static void TrimMemory() => throw null!;
}
