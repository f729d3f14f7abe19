/*
 * Exposes named animated floats of an AnimPlayer by index; being IDisposable, it should be
 * disposed by its owner.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public sealed class AnimatedFloats : IDisposable { public AnimatedFloats(AnimPlayer p, params string[] names) { } public float this[int i] => throw null!; public void Dispose() => throw null!; }
