namespace Orvex.ZGame;

/// <summary>The one archetype of a show class, made on first use.</summary>
public static class ZShowArchetypeRegistry<TShow> where TShow : ZShow
{
    public static ZShowArchetype<TShow> Archetype { get; } = new();
}
