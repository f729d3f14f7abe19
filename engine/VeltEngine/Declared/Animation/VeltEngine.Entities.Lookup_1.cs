/*
 * Reaches components by entity instead of by chunk index; the indexer returns a ref and has no
 * null result, so call Has first when unsure.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct Lookup<T> where T : unmanaged { public bool Has(Entity e) => throw null!; public ref T this[Entity e] => throw null!; public bool IsEnabled(Entity e) => throw null!; public void SetEnabled(Entity e, bool on) => throw null!; }
