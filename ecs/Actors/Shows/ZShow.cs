using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Plays what an entity's skills, buffs, bullets or animations look like and sound like.</summary>
[ZPureComponentStorageType(typeof(ZShow__Storage))]
public abstract partial class ZShow : ZPureEntity
{
    protected abstract ZShowArchetype ShowArchetype { get; }

    protected sealed override IPureArchetype Archetype => ShowArchetype;

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    protected abstract void PleaseInheritFromGenericVersion_ZShow_T();
}
