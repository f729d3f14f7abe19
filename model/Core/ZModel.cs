using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The visible body of an entity, of a figure in a screen or of a picture.</summary>
public abstract partial class ZModel : ZPureEntity
{
    private protected ZModelComp[] compList_ = [];

    protected abstract ZModelArchetype ZModelArchetype { get; }

    protected sealed override IPureArchetype Archetype => ZModelArchetype;

    /// <summary>Null when models of this class have no such component, or this one does without it.</summary>
    public T? GetZModelComp<T>() where T : ZModelComp => ZModelArchetype.GetComponent<T>(compList_);

    /// <summary>Registers the components of the class, for its first model only.</summary>
    protected virtual void InitZModelComps() { }

    protected void RegZModelComp<T>() where T : ZModelComp, new() => ZModelArchetype.RegComponent<T>();

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    public abstract void PleaseInheritFromGenericVersion_ZModel_T();
}
