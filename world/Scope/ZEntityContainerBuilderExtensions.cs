/*
 * Hands the archetype held for an entity type to RegisterArchetype, which adds its collection too.
 */
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

public static class ZEntityContainerBuilderExtensions
{
    public static void RegisterPureEntityType<T>(this IContainerBuilder builder) where T : ZEntity =>
        builder.RegisterArchetype<T>(ZEntityArchetypeRegistry<T>.Archetype);
}
