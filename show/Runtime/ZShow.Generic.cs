/*
 * Gives each show class one archetype, which its first show fills and later shows reuse, while
 * each show gets its own storage and components from it.
 */
namespace Orvex.ZGame;

/// <typeparam name="T">the show class itself</typeparam>
public abstract partial class ZShow<T> : ZShow where T : ZShow<T>
{
    protected ZShow(EBattleDataType source, ZEntity host, EShowLoadType loadType) : base(source, host, loadType)
    {
        var archetype = ShowArchetype;
        if (!archetype.IsInitialized)
        {
            // Components must be registered before the storage and the list are made from the
            // archetype. This runs before the body of a deriving constructor.
            InitZShowComps();
            archetype.IsInitialized = true;
        }
        PureComponents = archetype.CreateStorage(this);
        compList_ = archetype.AllocateComponents(this);
    }

    protected sealed override ZShowArchetype ShowArchetype => ZShowArchetypeRegistry<T>.Archetype;

    public void Interrupt(EShowInfoLifeCycleEndType lifeCycleEndType, long showUuid, bool isPassiveSkill)
    {
        // Goes on to the components even when nothing plays; their lists are then empty.
        for (var i = compList_.Length - 1; i >= 0; i--)
            compList_[i].Interrupt(lifeCycleEndType, showUuid, isPassiveSkill);
    }

    public void InterruptBy(EShowInfoLifeCycleEndType lifeCycleEndType, long showId, int categoryId, long showUuid)
    {
        for (var i = compList_.Length - 1; i >= 0; i--)
            compList_[i].InterruptBy(lifeCycleEndType, showId, categoryId, showUuid);
    }

    protected sealed override void PleaseInheritFromGenericVersion_ZShow_T() { }
}
