/*
 * Carries a pooled model through its life. InitForConstruct builds its storage once, OnRent
 * readies it for a user, Init binds the host and writes table values into attributes, and Create
 * starts the components and the load. Update, PostUpdate and LateUpdate then run each frame until
 * Destroy ends that life; OnRecycle calls Destroy itself if nobody has, then clears the flags for
 * the next user. Init must come before Create, because the host's kind decides which components
 * start. compList_, cancelSource_ and destroying_ tie these steps together.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Timer;
using Halvor;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// From the pool to a body in the scene and back.
partial class ZModel
{
    /// <summary>Once for each object. The first one of a kind fills the kind's archetype.</summary>
    private protected void InitForConstruct()
    {
        // The archetype is shared by the models of a class, and RegComponent appends to its lists,
        // so a second registration would add the same kinds again.
        if (!ZModelArchetype.IsInitialized)
        {
            InitZModelComps();
            ZModelArchetype.IsInitialized = true;
        }
        (Attrs, IsAttrValid) = (new(ZModelArchetype.Attributes), true);
        PureComponents = ZModelArchetype.CreateStorage(this);
        // Archetype.Create and Destroy pair entry i with kinds[i], so registration has to be
        // finished before this array is made.
        compList_ = ZModelArchetype.AllocateComponents(this);
        Watchers = new(WatchCount);
        InitAttrWatchers();
    }

    public void OnNew(IPool pool) { }

    public void OnRent()
    {
        FetchParts();
        Array.Fill(currentLods_, EModelLod.ELod0);
    }

    /// <param name="attrHost">the entity whose body this is; null for a model on its own</param>
    public void Init(int modelId, bool isShapeShiftModel, bool isUseMainTemplate, IAttrHost? attrHost)
    {
        (destroying_, IsShapeShiftModel, IsUseMainModelTemplate) = (false, isShapeShiftModel, isUseMainTemplate);
        // A model on its own hosts its own attributes; Host is then null and Uuid 0. This comes
        // before TakeFrom, which asks for EntType, and that is read from the host.
        Attrs.SetHost(attrHost ?? this);
        SetAttr(EAttrModelType.EModelID, modelId);
        if (ModelTableBase.Rows.TryGetValue(modelId, out var row))
            TakeFrom(row);
        IEntityConfig? config = null;
        if (Host is { } host)
            SceneConfigMgr.Instance.TryGetEntityRow(host.ConfigUuid, out config, host.EntId, host.SourceType, false);
        OnInit(config);
        AddToEntityCollection();
        Watchers.OnInit();
    }

    void TakeFrom(ModelTableBase row)
    {
        ModelType = (EModelType)row.ModelType;
        if (row.IsMultipod)
            SetAttr(EAttrModelType.EModelMultipod, true);
        this.SetAttrGoType((ECollideType)row.GoType);
        this.SetAttrBeHitOffset(row.BeHitOffset);
        SetStickGroundInfo(row);
        // Without this data the type, offset and ground values above stay written, but length,
        // radius and height are left alone.
        if (!ZModelTableMgr.Instance.TryGetModelGoData(row, out var radius, out var length, out var height))
            return;
        if (EntType == EEntityType.EntZone)
        {
            // A zone takes its radius from its own parameters: a size of (4, 2, 10) gives 10, and
            // with a ModelScale of 0.5 the scaled radius below is 5. Length and height still come
            // from the table.
            var size = GetAttr<Vector3>(EAttrType.AttrZoneParam);
            radius = MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        }
        this.SetAttrGoLength(length);
        this.SetAttrGoRadius(radius);
        this.SetGoRadiusWithScale(radius * row.ModelScale);
        this.SetAttrLogicHeight(height);
    }

    /// <param name="onLoaded">called when the body can be seen</param>
    public void Create(Action<ZModel>? onLoaded = null, Action<Exception>? onLoadException = null)
    {
        InitLod();
        initLodLimit();
        var collection = ZModelArchetype.EntityCollection;
        collection?.Publish(new BeforeCreateLegacyComponentEvent { Entity = this });
        (InCutScene, InDialogue) = (GetAttr<bool>(EAttrModelType.EInCutScene), GetAttr<bool>(EAttrModelType.EModelInDialog));
        // Components registered for another kind of entity are passed over here, and Destroy
        // passes over the same ones as long as EntType has not changed.
        ZModelArchetype.Create(compList_, EntType);
        Watchers.OnCreate();
        collection?.Publish(new AfterCreateLegacyComponentEvent { Entity = this });
        // What was written until now is the start, no change.
        Attrs.SetChangeMark();
        // Not awaited, so Create can return before there is a body. The outcome comes through the
        // callbacks, but a culled model returns from Load early and calls neither.
        Load(false, onLoaded, onLoadException).Forget();
    }

    public void Update(float deltaTime)
    {
        if (!Loaded || IsCulled)
            return;
        if (Host != null || IsVehicleModel)
            CheckLodsNowAndThen();
        ZModelArchetype.Update(compList_, deltaTime);
    }

    /// <summary>
    /// Has no check for Loaded or IsCulled, so watchers hear of attribute changes even while the
    /// body is loading or out of view.
    /// </summary>
    public void PostUpdate(float deltaTime) => Watchers.OnAttrChanged();

    public void LateUpdate(float deltaTime)
    {
        if (Loaded && !IsCulled)
            ZModelArchetype.LateUpdate(compList_, deltaTime);
    }

    public void OnClientEnterScene(int sceneId) => ZModelArchetype.OnClientEnterScene(compList_, sceneId);
    public void OnEnterScene(int sceneId) => ZModelArchetype.OnEnterScene(compList_, sceneId);
    public void OnAfterEnterScene(int sceneId) => ZModelArchetype.OnAfterEnterScene(compList_, sceneId);
    public void OnLeaveScene() => ZModelArchetype.OnLeaveScene(compList_);
    public void OnEndSwitchScene() => ZModelArchetype.OnEndSwitchScene(compList_);

    public void Dead()
    {
        for (var i = compList_.Length - 1; i >= 0; i--)
            if (compList_[i].IsValid)
                compList_[i].Dead();
    }

    public void Destroy()
    {
        ZModelArchetype.OnPreDestroy(compList_);
        // OnRecycle reads this to avoid a second Destroy, and IsDestroying falls back on it when
        // there is no host.
        destroying_ = true;
        // A load still under way meets the cancellation at its wait and ends in the
        // ZCancelException branch of Load.
        cancelSource_?.CancelAll();
        ZModelLodManager.Instance.RemoveWaitForLoad(Uuid);
        ZModelLodManager.Instance.RemoveLoadedModel(Uuid);
        ZTimer.GloabalTimer.Cancel(ref lodUnloadTimer_);
        EventDispatcher.Clear();
        if (IsPlayer)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.PlayerModelUnload);
        // Watchers end before the components, the reverse of Create. Attributes are reset only
        // later, in OnRecycle.
        Watchers.OnDestroy();
        ZModelArchetype.Destroy(compList_, EntType);
        (lodLimit_, LoadStatus) = (EModelLod.ELod0, EModelLoadStatus.ENone);
        RemoveFromEntityCollection();
        PureComponents.OnDestroy();
    }

    /// <summary>A life begins and ends with all of them.</summary>
    internal void FetchParts()
    {
        PureComponents.Fetch();
        Watchers.Fetch();
        Ahead.Fetch<ZModelComp>(compList_);
    }

    public void OnRecycle()
    {
        if (!destroying_)
            Destroy();
        ZCancelSource.Return(ref cancelSource_);
        Attrs.ResetAll();
        (EModelRTType, ModelUuid, OriginPos, destroying_) = (EModelRTType.None, 0, default, false);
        (IsUnrealModel, IsShapeShiftModel, IsUseMainModelTemplate) = (false, false, false);
        (SkipHeadAnimOnload, IsManualUpdate, IsVehicleModel) = (false, false, false);
        (InCutScene, InDialogue) = (false, false);
    }

    public void OnDelete()
    {
        foreach (var component in compList_)
            component.Delete();
        // With an empty array, later loops over compList_ have nothing to visit.
        compList_ = [];
        Attrs.OnDelete();
        IsAttrValid = false;
    }

    /// <summary>Registers the components of the class, for its first model only.</summary>
    protected virtual void InitZModelComps() { }

    /// <summary>
    /// Called for each object right after Watchers is made, whereas InitZModelComps runs once for
    /// the class.
    /// </summary>
    protected virtual void InitAttrWatchers() { }

    /// <param name="entRow">what the scene says of the entity; null without one</param>
    protected virtual void OnInit(IEntityConfig? entRow) { }

    /// <summary>On which shape the model stands on the ground.</summary>
    public void SetStickGroundInfo(ModelTableBase modelRow)
    {
        this.SetAttrStickGroundType((EStickGroundType)modelRow.StickGroundType);
        this.SetAttrStickGroundCollideType((ECollideType)modelRow.GoType);
        this.SetAttrStickGroundCollideData(modelRow.GoData);
    }

    /// <summary>Goes back to the shape of the host's own model, after a ride.</summary>
    public void ResetStickGroundInfo()
    {
        // Reads the id from the host's model, not from this one. Without a host, a model or a
        // table row, the present shape stays.
        if (Host?.Model is { } model && ModelTableBase.Rows.TryGetValue(model.GetAttr<int>(EAttrModelType.EModelID), out var row))
            SetStickGroundInfo(row);
    }
}
