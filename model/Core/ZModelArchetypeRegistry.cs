namespace Orvex.ZGame;

/// <summary>The one archetype of a model class, made on first use.</summary>
public static class ZModelArchetypeRegistry<TModel> where TModel : ZModel
{
    public static ZModelArchetype<TModel> Archetype { get; } = new();
}
