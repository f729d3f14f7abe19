using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>An actor of the scene: a character, a monster, a vehicle, a bullet.</summary>
public abstract partial class ZEntity : ZPureEntity
{
    public abstract ZEntityArchetype EntityArchetype { get; }

    /// <summary>The number by which a scene knows a character.</summary>
    public static long CharIdToUuid(long charId) => charId << 16 | (long)EEntityType.EntChar << 6;

    protected sealed override IPureArchetype Archetype => EntityArchetype;

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    protected abstract void PleaseInheritFromGenericVersion_ZEntity_T();
}
