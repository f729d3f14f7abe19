/*
 * Ties a concrete model class to the archetype and object pool of its own type.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <typeparam name="T">the model class itself</typeparam>
public abstract partial class ZModel<T> : ZModel where T : ZModel<T>
{
    protected ZModel() => InitForConstruct();

    protected sealed override ZModelArchetype ZModelArchetype => ZModelArchetypeRegistry<T>.Archetype;

    /// <summary>
    /// The cast fails for a class that names another class as T.
    /// </summary>
    public sealed override void Recycle() => ZObjectPool<T>.Shared.Recycle((T)this);

    public sealed override void PleaseInheritFromGenericVersion_ZModel_T() { }
}
