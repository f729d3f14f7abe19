/*
 * Hands the archetype held for a show type to RegisterArchetype, which adds its collection too.
 */
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

public static class ZShowContainerBuilderExtensions
{
    public static void RegisterPureEntityType<T>(this IContainerBuilder builder) where T : ZShow =>
        builder.RegisterArchetype<T>(ZShowArchetypeRegistry<T>.Archetype);
}
