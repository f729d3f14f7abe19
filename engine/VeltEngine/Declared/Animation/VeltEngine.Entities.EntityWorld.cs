/*
 * Declares a world with an entity store and systems looked up by type.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public sealed class EntityWorld
{
    /// <summary>
    /// Static and so shared across the process; it may be null, so check it before use.
    /// </summary>
    public static EntityWorld? Default { get; set; }
    public static EntityWorld CreateDefault(string name) => throw null!;
    public EntityStore Store => throw null!;
    public T GetOrCreate<T>() where T : EntitySystem => throw null!;
    /// <summary>
    /// Can return null, where GetOrCreate promises an instance.
    /// </summary>
    public T? GetExisting<T>() where T : EntitySystem => throw null!;
    public void AddToGroups(IEnumerable<Type> systems) => throw null!;
    public void DestroySystem(EntitySystem s) => throw null!;
    public bool IsDisposed => throw null!;
}
