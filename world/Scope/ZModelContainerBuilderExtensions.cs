/*
 * Hands the archetype held for a model type to RegisterArchetype, which adds its collection too.
 */
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

public static class ZModelContainerBuilderExtensions
{
    public static void RegisterPureEntityType<T>(this IContainerBuilder builder) where T : ZModel =>
        builder.RegisterArchetype<T>(ZModelArchetypeRegistry<T>.Archetype);
}
