/*
 * Provides the bodies that act in a cutscene and the handles that hang things on them. LoadActors
 * starts a load for each named part; LoadActorModelDataAsync finds whose looks to borrow, has
 * LoadActorZModel make the body and files it by actor name. CreateHandle makes and records a
 * handle, which Hold then binds to a bone or mount point. Loads can outlast the playing they were
 * begun for, so turn is noted before a wait and compared after it.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Cutscene;
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.ZUi;
using VeltEngine;
using Zproto;
using ZResource;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame.Timeline;

// Each part is played by a body of its own that looks like somebody; whose looks it has is hidden meanwhile.
partial class TimelineController
{
    const string HandleAddress = "cutscene/cutscene_handle", RootBone = "Root_J";

    /// <summary>
    /// Filled only once a body has finished loading, so a lookup that fails may mean it is still on
    /// its way.
    /// </summary>
    readonly Dictionary<string, ActorModelData> actorModelDict_ = [];

    /// <summary>Made for this cutscene, so they go with it.</summary>
    readonly List<ZModel> loadedModelList_ = [];

    /// <summary>
    /// Keyed by the handle object; GetHandleBindData gives refs straight into these values.
    /// </summary>
    readonly Dictionary<Scenode, HandleBindData> handleBindDataDict_ = [];

    /// <returns>null for somebody who has no part, or cannot be had</returns>
    public async VeltTask<ActorModelData?> LoadActorModelDataAsync(string actorName, ZCancelSource cancelSource)
    {
        if (!TryGetActorBindingItemByName(actorName, out var part))
            return null;
        if (actorModelDict_.TryGetValue(actorName, out var known))
            return known;
        // The result is ignored on purpose of the flow: source is null when nobody in the scene
        // lends his looks, and parts made from a model id do not use it.
        TryGetActorSrcModel(part.ActorType, part.EntId, part.ModelId, out var source, out _);
        ZModel? model;
        // Cancellation passes through to the caller; any other failure is logged and costs only
        // this actor.
        try
        {
            model = await LoadActorZModel(part, source, cancelSource);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, $"[TimelineController]加载{actorName}失败:{e.Message}{e.StackTrace}");
            return null;
        }
        // Two tracks may have asked for him at once.
        if (model == null || actorModelDict_.TryGetValue(actorName, out known))
            return known;
        var actor = new ActorModelData(part, model);
        if (actor.Scenode is not { } body || !body)
            return null;
        if (!actor.IsOfStage)
        {
            TimelineUtil.SetModelActive(model, false, part.ActorType == EActorType.SceneObject, null);
            model.CheckAttrChanged();
        }
        // Nothing is awaited between the second lookup and this line, so two loads of one name
        // cannot both get here and make Add throw.
        actorModelDict_.Add(actorName, actor);
        return actor;
    }

    public bool TryGetActorModelData(string? actorName, out ActorModelData actorModel)
    {
        // The out value is null whenever the result is false. An empty name is ruled out first, as
        // a dictionary throws on a null key.
        actorModel = null!;
        return !string.IsNullOrEmpty(actorName) && actorModelDict_.TryGetValue(actorName, out actorModel!);
    }

    public async VeltTask<Scenode> CreateHandle(string bindName, ZModel model, ZCancelSource cancelSource)
    {
        var begun = turn;
        var handle = await ZResLoader.Instance.CreateInstanceAsync(HandleAddress, cancelSource.CreateToken()) ?? throw new InvalidDataException($"{HandleAddress} is missing.");
        // If the turn has changed during the load, the new instance is in no list yet, so it has
        // to be released here before cancelling.
        if (begun != turn)
        {
            ZResLoader.Instance.ReleaseInstance(ref handle!);
            throw ZCancelSource.CancelException;
        }
        handle.Name = $"cutscene_handle_{model.ModelGoComp?.Name}_{bindName}";
        // Recorded before it is returned, so callers can ask GetHandleBindData for it at once.
        handleBindDataDict_.Add(handle, new() { BindName = bindName, Model = model, Transform = handle.Transform });
        TempGoListAdd(handle);
        return handle;
    }

    /// <summary>
    /// Use the ref at once: adding a handle can move the dictionary's storage and leave an older
    /// ref pointing at stale data.
    /// </summary>
    public ref HandleBindData GetHandleBindData(Scenode handle)
    {
        ref var data = ref CollectionsMarshal.GetValueRefOrNullRef(handleBindDataDict_, handle);
        // A missing key gives a null ref here instead of an exception, and reading through it
        // would fail with no hint of the handle.
        if (Unsafe.IsNullRef(ref data))
            throw new KeyNotFoundException($"{handle.Name} is no handle of this cutscene.");
        return ref data;
    }

    /// <returns>null when the model has no such bone or point</returns>
    async VeltTask<Transform?> Hold(string? bindName, ZModel model, ZCancelSource cancelSource, EMountPointType? mounts = null)
    {
        // With no name given, the handle goes to the root bone.
        if (string.IsNullOrEmpty(bindName))
            bindName = RootBone;
        var handle = await CreateHandle(bindName, model, cancelSource);
        ref var binder = ref GetHandleBindData(handle).Binder;
        // The bone comes first; mount points are tried only if the caller named a kind. A model
        // without MountComp then counts as bound, as null is not false.
        return model.ModelGoComp?.TryBindTransform(bindName, ref binder) == true || mounts is { } hand && model.MountComp?.TryBindTransform(bindName, ref binder, hand) != false ? handle.Transform : null;
    }

    /// <summary>
    /// All loads are started before the first wait, so they overlap. Two parts with the same name
    /// are sorted out in LoadActorModelDataAsync, and parts without a name are never asked for.
    /// </summary>
    async VeltTask LoadActors(ZCancelSource cancelSource)
    {
        var loads = ZList<VeltTask>.Rent();
        try
        {
            foreach (var part in ActorBindingList)
                if (part.EditorData.Name is { Length: > 0 } name)
                    loads.Add(Load(name));
            await ZTaskUtils.WaitAllTasks(loads, cancelSource.CreateToken(), false);
        }
        finally
        {
            // The pooled list goes back even when the wait is cancelled.
            ZList.Return(ref loads!);
        }

        async VeltTask Load(string name) => await LoadActorModelDataAsync(name, cancelSource);
    }

    /// <summary>Who lends his looks.</summary>
    static bool TryGetActorSrcModel(EActorType actorType, int entId, int modelId, out ZModel? model, out ZEntity? entity)
    {
        // A DialogueModel borrows the player's looks only with model id 0; with any other id it
        // falls to the last case and has no source.
        entity = actorType switch
        {
            EActorType.Player => ZEntityMgr.Instance.PlayerEnt,
            EActorType.DialogueModel when modelId == 0 => ZEntityMgr.Instance.PlayerEnt,
            EActorType.SceneNPC => ZEntityMgr.Instance.GetLevelEntity(EEntityType.EntNpc, entId),
            EActorType.SceneMonster => ZEntityMgr.Instance.GetLevelEntity(EEntityType.EntMonster, entId),
            EActorType.SceneObject => ZEntityMgr.Instance.GetLevelEntity(EEntityType.EntSceneObject, entId),
            _ => null,
        };
        // False also covers an entity that exists but has no model yet, so entity may be set while
        // model is null.
        return (model = entity?.Model) != null;
    }

    async VeltTask<ZModel?> LoadActorZModel(ExtraBindingActor part, ZModel? source, ZCancelSource cancelSource)
    {
        // Up to SceneObject, all types except Model are clones of source, so the numeric order of
        // EActorType matters here. The next three take a model from the UI display.
        var model = part.ActorType switch
        {
            EActorType.Model => TimelineUtil.GenerateCutModelAsync(part.ModelId, made => Disarm(made, CutsceneManager.Instance.IsWeaponHiddenCreate(id)), part.LodLevel),
            <= EActorType.SceneObject => TimelineUtil.CloneCutModelAsync(source, Dress, part.LodLevel),
            EActorType.UnrealModel => ZUiTimelineDisplay.Instance.GetTimeLineModel(part.ModelId),
            EActorType.UnrealPlayer => ZUiTimelineDisplay.Instance.GetTimeLineModel(0),
            EActorType.GenericModel => ZUiTimelineDisplay.Instance.GetTimeLineModel(part.IndexId),
            _ => null,
        };
        // Types above SceneObject return without a wait and stay out of loadedModelList_, because
        // they were not made for this cutscene.
        if (model == null || part.ActorType > EActorType.SceneObject)
            return model;
        var begun = turn;
        // Listed before the wait, so a body whose loading is cancelled is still among those that
        // go with the cutscene.
        loadedModelList_.Add(model);
        await TimelineUtil.WaitUntilModelLoaded(model, cancelSource.CreateToken());
        EnsureStill(begun);
        model.HairComp?.ReadBody();
        model.PinchComp?.ReadBody();
        return model;

        void Dress(ZModel clone)
        {
            // Clones follow the hiding flags of the cutscene's row unless OverrideHideWeapons is 0
            // or more; bodies made from a model id lose their weapons only when it is 2.
            Disarm(clone, CutsceneManager.Instance.IsWeaponHiddenClone(id));
            // With neither flag set, the clone keeps the fashion it was copied with.
            if (!part.ClearBuff && !part.OverrideFashion)
                return;
            // ClearBuff wins over OverrideFashion: with both set, the list stays empty and no
            // piece is put on.
            var worn = ZList<int>.Rent();
            if (!part.ClearBuff)
                foreach (var piece in clone.ModelGender == EModelGender.EM ? part.MaleFashionIds : part.FemaleFashionIds)
                    worn.Add(piece);
            clone.SetAttr(EModelBuffFashionID, worn, ignoreCompare: true);
            ZList.Return(ref worn!);
        }

        static void Disarm(ZModel made, bool isUnarmed)
        {
            if (!isUnarmed)
                return;
            made.SetAttrModelWeaponNone();
            made.SetAttr(EModelCMountWeaponL, "");
            made.SetAttr(EModelCMountWeaponR, "");
        }
    }
}
