/*
 * One layer of playback, itself a node, with a weight, an optional mask and a current state.
 * Current can be null, so check it before use.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public sealed class PlayLayer : PlayNode
{
    public float Weight { get; set; }
    public float TargetWeight { get; set; }
    public bool IsAdditive { get; set; }
    public bool ApplyIK { get; set; }
    public float Speed { get; set; }
    public BodyMask? Mask { get; set; }
    public PlayState? Current => throw null!;
    public void Play(PlayState s, float fade = 0) => throw null!;
    public void Add(PlayState s) => throw null!;
    public void Stop() => throw null!;
    /// <summary>
    /// Takes the weight to reach first, then the time in seconds.
    /// </summary>
    public void StartFade(float weight, float seconds) => throw null!;
}
