/*
 * Carries a pooled entity through its lives: PreInit takes identity and configuration, Init rents
 * the state machine and the model, Create starts components, watchers and shows, Destroy ends
 * them, and OnRecycle empties the object for the next life. EntityState records how far a life
 * came, and OnRecycle chooses its cleanup by it. Create may only follow an Init that returned
 * true, and Init a PreInit that did. Components and watchers are made with the object and serve
 * all its lives, while model and state machine are taken anew. Derived kinds join in through the
 * virtual hooks.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor.Table;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

// A life from the first attributes to the return into the pool. The kinds add what they do through the hooks at the end.
partial class ZEntity
{
    ZAttrWatcherCollection watchers_ = null!;
    /// <summary>
    /// Set by Init and cleared by LeaveCollection, so that each entry into the collection is taken
    /// back once, whichever way the life ends.
    /// </summary>
    bool isInCollection;

    /// <summary>Once for each object. The first one of a kind fills the kind's archetype.</summary>
    private protected void InitForConstruct(int watcherCount)
    {
        (Attrs, watchers_) = (new(EntityArchetype.Attributes), new(watcherCount));
        if (!EntityArchetype.IsInitialized)
        {
            // The order of these calls gives the components their places, MoveComp having 0.
            // Create walks the places upwards and Destroy downwards, so moving a line changes
            // both.
            RegComponent<MoveComp>();
            OnRegComponents();
            RegComponent<ZStateBornComp>();
            RegComponent<ZStateDeadComp>();
            OnRegStateActionComp();
            // Last, because Register throws once this is true.
            EntityArchetype.IsInitialized = true;
        }
        // Makes one component for each creator registered so far, so the archetype must be
        // complete by now.
        CompList = EntityArchetype.AllocateComponents(this);
        PureComponents = EntityArchetype.CreateStorage(this);
        OnRegAttrWatchers();
        // UpdateFrameCount depends on the load status of the model, so the cached number is
        // dropped when that changes.
        PartEvents.RegHandler(EEventLocalType.ModelLoad, new ZEventHandler<EModelLoadStatus>(_ => updateFrameCount_ = null));
    }

    public virtual void OnNew(IPool pool) { }

    public virtual void OnDelete()
    {
        foreach (var component in CompList)
            component.Delete();
        CompList = [];
        Attrs.OnDelete();
    }

    public virtual void OnRent() { }

    /// <summary>Takes the identity and the first attributes: those of the server, or the ids that the client made it with.</summary>
    /// <returns>false if such an entity cannot be made</returns>
    public bool PreInit(long uuid, AttrCollection? pbAttr = null, int baseId = 0, int entId = 0, EEntitySourceType sourceType = EEntitySourceType.EntitySourceServer)
    {
        FetchParts();
        // From here on OnRecycle knows that there is something to clear, even if this method
        // returns false.
        EntityState = EEntityState.EInitializing;
        Uuid = uuid;
        Attrs.SetHost(this);
        if (pbAttr != null)
        {
            // The arguments baseId, entId and sourceType are ignored in this case: the ids are
            // read back from the attributes just parsed.
            Attrs.ParseProto(pbAttr);
            BaseId = GetAttr<int>(EAttrType.AttrId);
            EntId = GetAttr<int>(EAttrType.AttrTableUid);
            SourceType = EEntitySourceType.EntitySourceServer;
            // UuidToEntId drops the lower 16 bits, which hold type and flags: 0x70000 plus any of
            // them gives 7.
            if (EntType == EEntityType.EntChar)
                CharId = UuidToEntId(uuid);
        }
        else
        {
            // Written as attributes too, so that a reader of AttrId finds the template whoever
            // made the entity.
            SetAttr(EAttrType.AttrId, baseId);
            SetAttr(EAttrType.AttrTableUid, entId);
            (BaseId, EntId, SourceType) = (baseId, entId, sourceType);
        }
        if (EntType != EEntityType.EntChar && BaseId == 0)
        {
            ZDebug.LogError("属性：EAttrType.AttrId为0，请检查!EntType={0}, SourceType={1}, uuid={2}", EntType, SourceType, uuid);
            return false;
        }
        // Needs the ids and the source from above, and OnPreInit looks up the row by its result.
        SetConfigUuid();
        return OnPreInit();
    }

    /// <returns>false if there is no body for the entity</returns>
    public bool Init()
    {
        StateMachine = ZStateMachine.Rent();
        StateMachine.Init(this);
        AddToEntityCollection();
        isInCollection = true;
        watchers_.OnInit();
        // Kept before InitModel, which may put another shape into ModelId: configured with 100 and
        // shifted to 200, the entity has MainModelId 100 and ModelId 200.
        MainModelId = ModelId;
        this.SetLocalAttrIsIndependentView(IsSeenFromFar());
        return InitModel();
    }

    /// <param name="isLoading">spreads the updates of many entities made at once over the frames</param>
    public void Create(EAppearType appearType, bool isLoading)
    {
        EntityState = EEntityState.ERunning;
        SetEntityCreateFrameCount(isLoading);
        var collection = EntityArchetype.EntityCollection;
        collection?.Publish(new BeforeCreateLegacyComponentEvent { Entity = this });
        OnCreate();
        EntityArchetype.Create(CompList);
        watchers_.OnCreate();
        foreach (var show in Shows)
            if (show is { IsValid: true })
                show.OnCreate();
        Appear(appearType);
        collection?.Publish(new AfterCreateLegacyComponentEvent { Entity = this });
        // What was written until now is the start, no change.
        Attrs.SetChangeMark();
        // Relies on the model that Init rented.
        Model!.Create();
        // The player is neither handed to the view manager nor announced as a member of his own
        // team.
        if (IsPlayer)
            return;
        if (ZViewMgr.IsCreated)
            ZViewMgr.Instance.AddEntityToView(this);
        if (EntType == EEntityType.EntChar && ZEntityMgr.Instance.PlayerEnt?.GetAttr<ZList<long>>(EAttrLocalType.ETeammateList)?.Contains(CharId) == true)
            CallLuaBridge.SendEvent("CreateTeamEntity", CharId);
    }

    public void Appear(EAppearType appearType)
    {
        // Also takes an entity that was disappearing back to running.
        EntityState = EEntityState.ERunning;
        OnAppear(appearType);
    }

    /// <param name="removeImmediately">without anything to be seen of it</param>
    public void Disappear(EDisappearType disappearType, bool removeImmediately = false)
    {
        // Going out of sight does not end the life: components stay as they are until Destroy or
        // OnRecycle.
        EntityState = EEntityState.EDisappearing;
        // Who is still seen going has nothing more to say, until he comes back.
        if (PureComponents.Has<BubbleFlowComponent>())
            PureComponents.Get<BubbleFlowComponent>().Rest();
        if (!removeImmediately)
            OnDisappear(disappearType);
    }

    public void Born() => OnBorn();

    public void Dead()
    {
        OnDead();
        Model?.Dead();
    }

    public void Hurt(SyncDamageInfo damageInfo) => OnHurt(damageInfo);

    public void Destroy(EEntityDestroyType destroyType)
    {
        // OnRecycle leaves this state behind, so a late call on an object resting in the pool does
        // nothing.
        if (EntityState == EEntityState.EDestroyed)
            return;
        try
        {
            // Still reads the pure components for the summoned entities, so they are emptied only
            // afterwards. An exception reaches the caller once the cleanup has run.
            EndLife(destroyType);
        }
        finally
        {
            // Whatever failed, the next life begins with empty components.
            LeaveCollection();
            PureComponents.OnDestroy();
        }
    }

    void EndLife(EEntityDestroyType destroyType)
    {
        FetchParts();
        Model?.FetchParts();
        // The steps before destruction come while the handlers are still registered and the
        // components still hold their state.
        StateMachine.OnPreDestroy();
        EntityArchetype.OnPreDestroy(CompList);
        for (var i = Shows.Length - 1; i >= 0; i--)
            if (Shows[i] is { Enabled: true } show)
                show.OnPreDestroy();
        EntityState = EEntityState.EDestroying;
        DestroyType = destroyType;
        eventDispatcher_.Clear();
        EntityArchetype.Destroy(CompList);
        // After their OnDestroy, which can therefore still see how they were switched during this
        // life.
        foreach (var component in CompList)
            component.ResetEnabled();
        watchers_.OnDestroy();
        // Asks for IsValid as Create does, not for Enabled: a show that was switched off had its
        // OnCreate and gets its OnDestroy.
        for (var i = Shows.Length - 1; i >= 0; i--)
            if (Shows[i] is { IsValid: true } show)
                show.OnDestroy();
        EndBattleLogic();
        ZModelLodManager.Instance.RemoveDisplay(Uuid);
        ZModelManager.Instance.DestroySummonModel(this);
        Model?.Destroy();
        OnDestroy(destroyType);
        // The hooks above still find the entity in its collection. The second call, in Destroy,
        // then finds the flag cleared and returns.
        LeaveCollection();
        (Summoner ?? TopSummoner)?.RemoveSummonedUuid(Uuid);
        // Only those marked to go along are removed; with one marked true and one false, the
        // second stays.
        if (PureComponents.Get<SummonComponent>().SummonedUuids is { } summoned)
            foreach (var (uuid, goesAlong) in summoned)
                if (goesAlong)
                    ZClientEntityMgr.Instance.RemoveClientEntity(uuid, EDisappearType.EDisappearNormal);
    }

    public virtual void OnRecycle()
    {
        // After a regular Destroy neither branch applies, since the state is EDestroying and the
        // collection has been left.
        if (EntityState is EEntityState.ERunning or EEntityState.EDisappearing)
            Destroy(EEntityDestroyType.EClear);
        else if (isInCollection || EntityState == EEntityState.EInitializing)
        {
            // It was never created, but its components hold what the server told of it.
            LeaveCollection();
            eventDispatcher_.Clear();
            PureComponents.OnDestroy();
        }
        // Null if PreInit failed, because only Init rents one.
        if (StateMachine is { } machine)
            ZStateMachine.Return(ref machine!);
        // Return got a local variable by reference, so the property has to be emptied separately.
        StateMachine = null!;
        SetModel(null);
        Attrs.ResetAll();
        (Uuid, BaseId, EntId, SourceType) = (0, 0, 0, EEntitySourceType.EntitySourceServer);
        (summonUuid_, topSummonUuid_, updateFrameCount_) = (null, null, null);
        (ViewCellIdx, IsInView, IsAfterUpdate, ModelId, MainModelId, Row) = (-1, false, false, 0, 0, null);
        EntityState = EEntityState.EDestroyed;
    }

    /// <summary>A life begins and ends with all of them.</summary>
    void FetchParts()
    {
        PureComponents.Fetch();
        watchers_.Fetch();
        Ahead.Fetch<ZComponent>(CompList);
    }

    void LeaveCollection()
    {
        if (!isInCollection)
            return;
        // Cleared before the removal, so that a call made during it, or after it failed, does not
        // remove again.
        isInCollection = false;
        RemoveFromEntityCollection();
    }

    /// <summary>Finds what the entity is configured as.</summary>
    protected virtual bool OnPreInit()
    {
        var scenes = SceneConfigMgr.Instance;
        if (!scenes.TryGetEntityRow(ConfigUuid, out var row, EntId, SourceType, false))
        {
            LogMissing($"类型为{EntType}的实体配置");
            return false;
        }
        if (row.IsRandomConfigId)
            scenes.OverrideBaseTable(row, EntType, BaseId);
        (Row, IsStickGround, IsStatic, ModelId) = (row, !row.IsNotGround, row.IsStatic, row.ModelId);
        // A row without a model counts as a failure. Row is already set then, and OnRecycle clears
        // it.
        if (ModelId != 0)
            return true;
        LogMissing($"实体{Uuid}的模型ID");
        return false;
    }

    protected void LogMissing(string what) => ZDebug.LogError(
        $"没有找到{what}，请检查!entId={EntId}, baseId={BaseId} sourceType={SourceType}, cfgUuid={ConfigUuid}, sceneId={SceneConfigMgr.Instance.CurrentSceneId}");

    protected virtual void OnCreate() { }

    protected virtual void OnAppear(EAppearType appearType) { }

    protected virtual void OnDisappear(EDisappearType disappearType)
    {
        if (ZEntityHelper.TryGetDisappearCfg(this, disappearType, out var show))
            ZEntityHelper.AddClientBuff(this, show.BuffId);
    }

    protected virtual void OnBorn() => AddClientBuffs(Row?.BornClientBuffs);

    protected virtual void OnDead() => AddClientBuffs(Row?.DeadClientBuffs);

    protected virtual void OnHurt(SyncDamageInfo damageInfo) { }

    protected virtual void OnDestroy(EEntityDestroyType destroyType) { }

    void AddClientBuffs(Int32Array? buffIds)
    {
        // An entity without a row passes null here and gets no buffs.
        foreach (var id in buffIds ?? Int32Array.Empty)
            ZEntityHelper.AddClientBuff(this, id);
    }
}
