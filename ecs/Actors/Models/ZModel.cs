using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The visible body of an entity, of a figure in a screen or of a picture.</summary>
public abstract partial class ZModel : ZPureEntity
{
    protected abstract ZModelArchetype ZModelArchetype { get; }

    protected sealed override IPureArchetype Archetype => ZModelArchetype;

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    public abstract void PleaseInheritFromGenericVersion_ZModel_T();
}
