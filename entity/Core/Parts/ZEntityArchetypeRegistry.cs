namespace Orvex.ZGame;

/// <summary>The one archetype of an entity class, made on first use.</summary>
public static class ZEntityArchetypeRegistry<TEnt> where TEnt : ZEntity
{
    public static ZEntityArchetype<TEnt> Archetype { get; } = new();
}
