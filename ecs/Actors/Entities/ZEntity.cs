using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>An actor of the scene: a character, a monster, a vehicle, a bullet.</summary>
public abstract partial class ZEntity : ZPureEntity
{
    public abstract ZEntityArchetype EntityArchetype { get; }

    protected sealed override IPureArchetype Archetype => EntityArchetype;

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    protected abstract void PleaseInheritFromGenericVersion_ZEntity_T();
}
