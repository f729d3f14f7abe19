namespace Orvex.ZGame.Pure;

/// <summary>What queries need of an aspect type.</summary>
public interface IPureAspect<TAspect> where TAspect : struct, IPureAspect<TAspect>
{
    internal static abstract TAspect Over(ZPureEntity entity);

    /// <summary>Whether entities of the archetype hold all components of the aspect.</summary>
    internal static abstract bool IsOf(IPureArchetype archetype);
}
