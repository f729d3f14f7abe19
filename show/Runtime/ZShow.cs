using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Plays what an entity's skills, buffs, bullets or animations look like and sound like.</summary>
[ZPureComponentStorageType(typeof(ZShow__Storage))]
public abstract partial class ZShow : ZPureEntity
{
    private protected ZShowComp[] compList_ = [];

    private protected ZShow(EBattleDataType source, ZEntity host, EShowLoadType loadType) =>
        (Source, Host, LoadType) = (source, host, loadType);

    public EBattleDataType Source { get; }

    public ZEntity Host { get; }

    /// <summary>Chooses among the components that every show of the class has those that this one uses.</summary>
    public EShowLoadType LoadType { get; }

    protected abstract ZShowArchetype ShowArchetype { get; }

    protected sealed override IPureArchetype Archetype => ShowArchetype;

    bool IsBeAttacked => LoadType == EShowLoadType.EBeAttack;

    /// <summary>Null when shows of this class have no such component, or this one does without it.</summary>
    public T? GetZShowComp<T>() where T : ZShowComp => ShowArchetype.GetComponent<T>(compList_);

    public virtual void OnCreate()
    {
        // What the life before left behind.
        PureComponents.OnCreate();
        AddToEntityCollection();
        var collection = Archetype.EntityCollection;
        collection?.Publish(new BeforeCreateLegacyComponentEvent { Entity = this });
        ShowArchetype.OnCreate(compList_, IsBeAttacked);
        collection?.Publish(new AfterCreateLegacyComponentEvent { Entity = this });
    }

    public virtual void Update(float deltaTime) => ShowArchetype.Update(compList_, IsBeAttacked, deltaTime);

    public virtual void OnDestroy()
    {
        ShowArchetype.OnDestroy(compList_, IsBeAttacked);
        RemoveFromEntityCollection();
        PureComponents.OnDestroy();
    }

    /// <summary>Registers the components of the class, for its first show only.</summary>
    protected virtual void InitZShowComps() { }

    // The first show decides for all of its class, so it registers also what it will not use itself.
    protected void RegZShowComp<T>() where T : ZShowComp, new() =>
        ShowArchetype.RegComponent<T>(ZShowCompStaticData<T>.IsSupportBeAttacked ??= typeof(T).IsDefined(typeof(SupportBeAttackedAttribute), true));

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    protected abstract void PleaseInheritFromGenericVersion_ZShow_T();
}
