/*
 * Registers an entity type with the container by way of RegisterArchetype, which the extensions
 * for other kinds of entity share.
 */
using Orvex.ZGame.Pure;
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

public static class ZPureEntityContainerBuilderExtensions
{
    public static void RegisterPureEntityType<T>(this IContainerBuilder builder) where T : ZPureEntity<T>
    {
        // Must come before the archetype is read, which may be null until then.
        ZPureArchetypeRegistry<T>.CreateInstanceIfNull();
        builder.RegisterArchetype(ZPureArchetypeRegistry<T>.Archetype!);
    }

    /// <summary>Registers the archetype and the collection of its entities.</summary>
    internal static void RegisterArchetype<T>(this IContainerBuilder builder, IPureArchetype<T> archetype) where T : ZPureEntity
    {
        // Both the archetype's own class and the interface lead to this one instance.
        builder.RegisterInstance(archetype).As(archetype.GetType(), typeof(IPureArchetype<T>));
        builder.RegisterEntryPoint<ZPureEntityCollection<T>>();
    }
}
