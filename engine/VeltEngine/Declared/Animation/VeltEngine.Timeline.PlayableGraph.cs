/*
 * Value handle to a timeline graph, giving its state, indexed roots and the table that resolves
 * references. Root indices run below RootCount.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public readonly struct PlayableGraph { public bool IsValid() => throw null!; public bool IsPlaying() => throw null!; public bool IsDone() => throw null!; public int RootCount => throw null!; public Playable Root(int i) => throw null!; public IReferenceTable Resolver => throw null!; }
