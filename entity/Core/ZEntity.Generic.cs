/*
 * Ties an entity class to its one archetype, which the first object constructed fills and later
 * ones reuse.
 */
namespace Orvex.ZGame;

/// <typeparam name="T">the entity class itself</typeparam>
public abstract partial class ZEntity<T> : ZEntity where T : ZEntity<T>
{
    protected ZEntity() => InitForConstruct(WatchCount);

    public sealed override ZEntityArchetype EntityArchetype => ZEntityArchetypeRegistry<T>.Archetype;

    protected sealed override void PleaseInheritFromGenericVersion_ZEntity_T() { }
}
