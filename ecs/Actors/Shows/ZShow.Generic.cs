/*
 * Ties each show class to its own archetype: T picks the registry entry, and the constructor
 * creates the component storage from it.
 */
namespace Orvex.ZGame;

/// <typeparam name="T">the show class itself</typeparam>
public abstract partial class ZShow<T> : ZShow where T : ZShow<T>
{
    protected ZShow() => PureComponents = ShowArchetype.CreateStorage(this);

    protected sealed override ZShowArchetype ShowArchetype => ZShowArchetypeRegistry<T>.Archetype;

    protected sealed override void PleaseInheritFromGenericVersion_ZShow_T() { }
}
