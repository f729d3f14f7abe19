/*
 * Holds no components itself: each call goes to the store it was built with.
 */
namespace VeltEngine.Entities;

/// <summary>Reaches components by entity, also from jobs.</summary>
public readonly unsafe struct Lookup<T>(EntityStore store) where T : unmanaged
{
    public bool Has(Entity e) => store.Has<T>(e);
    public ref T this[Entity e] => ref store.Ref<T>(e);
    /// <summary>
    /// Find runs first and sets slot and place, which IsOn then takes.
    /// </summary>
    public bool IsEnabled(Entity e) => store.Find(e, ComponentInfo<T>.Value, out var slot, out var place).IsOn(place, slot);
    public void SetEnabled(Entity e, bool on) => store.Find(e, ComponentInfo<T>.Value, out var slot, out var place).Switch(place, slot, on);
}
