/*
 * Base for states that mix child states held in numbered slots. Entries of Children can be null,
 * so check them when iterating.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public abstract class MixPlayState : PlayState { public int ChildCapacity { get; set; } public void SetChild(int i, PlayState s) => throw null!; public void RemoveChildren() => throw null!; public IReadOnlyList<PlayState?> Children => throw null!; }
