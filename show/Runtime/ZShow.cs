using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Plays what an entity's skills, buffs, bullets or animations look like and sound like.</summary>
[ZPureComponentStorageType(typeof(ZShow__Storage))]
public abstract partial class ZShow : ZPureEntity
{
    private protected ZShowComp[] compList_ = [];
    bool enabled_ = true;

    private protected ZShow(EBattleDataType source, ZEntity host, EShowLoadType loadType) =>
        (Source, Host, LoadType) = (source, host, loadType);

    public EBattleDataType Source { get; }

    public ZEntity Host { get; }

    /// <summary>Chooses among the components that every show of the class has those that this one uses.</summary>
    public EShowLoadType LoadType { get; }

    /// <summary>What is played just now.</summary>
    public ref ZShowContext ShowContext => ref showContext_;
    ZShowContext showContext_ = new();

    /// <summary>Some entities have the show but do without it.</summary>
    public virtual bool IsValid => true;

    public bool Enabled { get => enabled_ && IsValid; set => enabled_ = value; }

    /// <summary>The stage that begins is still playing, so its loops are not started once more.</summary>
    public bool IsReplayStage { get; private protected set; }

    protected abstract ZShowArchetype ShowArchetype { get; }

    protected sealed override IPureArchetype Archetype => ShowArchetype;

    bool IsBeAttacked => LoadType == EShowLoadType.EBeAttack;

    /// <summary>Whether anything of it plays or waits.</summary>
    public bool IsPlaying => playing != 0;

    /// <summary>A bit for each component that plays something. Most shows of a crowd play nothing, and cost nothing then.</summary>
    internal ulong playing;

    /// <summary>Null when shows of this class have no such component, or this one does without it.</summary>
    public T? GetZShowComp<T>() where T : ZShowComp => ShowArchetype.GetComponent<T>(compList_);

    /// <inheritdoc cref="ZShowComp.FindLast"/>
    internal T? FindLast<T>(T except, T? last) where T : ZShowInfo
    {
        foreach (var component in compList_)
            if (component.GetType() == except.ShowComp!.GetType())
                return component.FindLast(except, last);
        return last;
    }

    public void SetShowContext(in ZShowContext context)
    {
        showContext_ = context;
        IsReplayStage = false;
        for (var i = compList_.Length - 1; i >= 0 && IsPlaying && !IsReplayStage; i--)
            IsReplayStage = IsPlayingAt(i) && Plays(compList_[i]) && compList_[i].CheckIsReplayStage();
    }

    public virtual void OnCreate()
    {
        // What the life before left behind.
        PureComponents.OnCreate();
        AddToEntityCollection();
        var collection = Archetype.EntityCollection;
        collection?.Publish(new BeforeCreateLegacyComponentEvent { Entity = this });
        if (ShowArchetype.HasWatchfulComponents)
            ShowArchetype.OnCreate(compList_, IsBeAttacked);
        collection?.Publish(new AfterCreateLegacyComponentEvent { Entity = this });
    }

    public virtual void Update(float deltaTime)
    {
        if (!IsPlaying)
            return;
        ShowArchetype.CleanUpShowInfos(compList_, IsBeAttacked, playing);
        ShowArchetype.Update(compList_, IsBeAttacked, in playing, deltaTime);
    }

    /// <summary>Stops everything while its host is still whole.</summary>
    public void OnPreDestroy()
    {
        if (IsPlaying)
            ShowArchetype.OnPreDestroy(compList_, IsBeAttacked);
    }

    public virtual void OnDestroy()
    {
        if (IsPlaying || ShowArchetype.HasWatchfulComponents)
            ShowArchetype.OnDestroy(compList_, IsBeAttacked);
        showContext_ = new();
        RemoveFromEntityCollection();
        PureComponents.OnDestroy();
    }

    /// <summary>Registers the components of the class, for its first show only.</summary>
    protected virtual void InitZShowComps() { }

    private protected bool IsPlayingAt(int place) => (playing >> place & 1) != 0;

    /// <summary>A component that exists for the local player is left out for all others.</summary>
    private protected bool Plays(ZShowComp component) => component.IsValid && (!component.ForcePlayer || ZEntityHelper.IsZShowPlayer(Host));

    private protected void PlayAll(ZShowDataCore core, long showId, int categoryId, bool isPassive)
    {
        foreach (var component in compList_)
            if (Plays(component))
                component.Play(core, showId, categoryId, isPassive);
    }

    // The first show decides for all of its class, so it registers also what it will not use itself.
    protected void RegZShowComp<T>() where T : ZShowComp, new() =>
        ShowArchetype.RegComponent<T>(ZShowCompStaticData<T>.IsSupportBeAttacked ??= typeof(T).IsDefined(typeof(SupportBeAttackedAttribute), true));

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    protected abstract void PleaseInheritFromGenericVersion_ZShow_T();
}
