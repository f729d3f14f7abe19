namespace Orvex.ZGame.Pure;

/// <summary>The one archetype of an entity class.</summary>
public static class ZPureArchetypeRegistry<TEnt> where TEnt : ZPureEntity
{
    public static IPureArchetype<TEnt>? Archetype { get; private set; }

    /// <summary>For entity classes without a kind of their own; kinds bring their archetype themselves.</summary>
    public static void CreateInstanceIfNull() => Archetype ??= new ZPureArchetype<TEnt>();

    public static void SetArchetype(IPureArchetype<TEnt> archetype) => Archetype = archetype;
}
