/*
 * Base of the tweens: playback control, completion and kill callbacks, and chained settings. The
 * Set methods return the plain Tween, so options declared on Tween<T> must come earlier in a
 * chain.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Motween;

public abstract class Tween
{
    public bool IsActive => throw null!;
    public bool IsPlaying => throw null!;
    public bool IsComplete => throw null!;
    public Action? OnComplete { get; set; }
    public Action? OnKill { get; set; }
    public void Play() => throw null!;
    public void PlayForward() => throw null!;
    public void PlayBackwards() => throw null!;
    public void Restart(bool withDelay = true) => throw null!;
    public void Rewind(bool withDelay = true) => throw null!;
    public void Pause() => throw null!;
    public void Complete() => throw null!;
    /// <summary>
    /// By default this kills without asking for completion; pass true to request both.
    /// </summary>
    public void Kill(bool complete = false) => throw null!;
    public Tween SetDelay(float seconds) => throw null!;
    public Tween SetEase(EaseKind e) => throw null!;
    /// <summary>
    /// Takes a curve in place of a named ease.
    /// </summary>
    public Tween SetEase(KeyframeCurve c) => throw null!;
    public Tween SetLoops(int loops, LoopKind kind = LoopKind.Restart) => throw null!;
    public Tween SetRelative(bool on = true) => throw null!;
    public Tween SetAutoKill(bool on) => throw null!;
    public Tween SetTarget(object target) => throw null!;
    public Tween SetRecyclable(bool on) => throw null!;
    public Tween SetUpdate(UpdateKind kind, bool unscaled = false) => throw null!;
    /// <summary>
    /// Takes several settings at once from a TweenParams, instead of one Set call per option.
    /// </summary>
    public Tween SetAs(TweenParams p) => throw null!;
}
