/*
 * Typed tween whose own options return Tween<T>, so call them before the inherited Set methods,
 * which return Tween.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Motween;

public sealed class Tween<T> : Tween { public Tween<T> Snapping(bool on = true) => throw null!; public Tween<T> AlphaOnly(bool on = true) => throw null!; public Tween<T> RotateMode(RotateMode m) => throw null!; }
