/*
 * Keeps one part for each kind of swinging piece of a model and a flag for each kind that says
 * whether it swings. AddDynamicBone enters a part switched off and calls Refresh, which fills the
 * flags from IsAllowed and starts ApplySoon; after a wait, Apply passes the flags to the parts.
 * Shapes of the body need the part's name, the body and the loaded config, so OnLoaded goes over
 * the parts again once the body is in. SetDynamicBoneEnable and SetDynamicBoneEnableForce switch
 * off without the wait.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>
/// Says which parts of a model swing: body, hair, hat, tail, back. They begin some frames after they were attached, when they stand
/// where they belong, and keep off the shapes of the body.
/// </summary>
public sealed class DynamicBoneComp : ZModelComp
{
    const string ConfigPath = "pinch/modeldynamicbonecolliderconfig";
    const int FramesToSettle = 2;

    /// <summary>
    /// Indexed by the number of the type, so a type numbered above EBack would need a longer array.
    /// </summary>
    readonly bool[] enableDynamicBone_ = new bool[(int)EDynamicBoneType.EBack + 1];
    /// <summary>
    /// The name is kept beside the part because the attribute may have changed by the time the part
    /// is removed, and the shapes must be taken off under the name they were given by.
    /// </summary>
    readonly Dictionary<EDynamicBoneType, (ZModelScenodeBase Part, string Name)> dynamicboneDict_ = [];
    readonly HeldAsset<ZModelDynamicBoneColliderConfig> dbColliderConfig_ = new();
    ZCancelSource? cancelSource_;

    public override EModelLod CullLod => (EModelLod)ZModelLodManager.Instance.DynamicboneLodLimit;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public ZModelScenodeBase? Body => dynamicboneDict_.TryGetValue(EDynamicBoneType.EBody, out var body) ? body.Part : null;

    /// <summary>Of creatures only the player's and bosses swing.</summary>
    bool IsAllowed => Enabled && !IsCulled && (Model is not (ZModelGeneric or ECSModelGeneric) || Model.IsPlayerOrShow || Model.IsBoss)
        && (!Model.TryGetAttr<bool>(EAttrModelType.EModelDynamicBoneEnabled, out var wanted) || wanted);

    /// <summary>The part that an attribute names is another one now, or gone.</summary>
    public void Follow(EAttrModelType attr, ZModelScenodeBase? part)
    {
        // A part that is already known is left alone, so its swing is not interrupted. A null part
        // never equals a known one and goes on to be removed.
        if (TypeOf(attr) is { } type && dynamicboneDict_.TryGetValue(type, out var known) && ReferenceEquals(known.Part, part))
            return;
        RemoveDynamicBone(attr);
        AddDynamicBone(attr, part);
    }

    /// <param name="attr">the attribute that names the part</param>
    public void AddDynamicBone(EAttrModelType attr, ZModelScenodeBase? part)
    {
        if (part == null || TypeOf(attr) is not { } type || type == EDynamicBoneType.EHair && Model.HairComp == null)
            return;
        // The body gets no name, and SetCollider skips it for that reason: it is the one that
        // lends the shapes.
        var name = type == EDynamicBoneType.EBody ? "" : type == EDynamicBoneType.EHair ? GetHairSkeleton() : Model.GetAttr<string>(attr) ?? "";
        dynamicboneDict_[type] = (part, name);
        part.SetDynamicBone(false);
        // Before loading is finished there may be no config or body yet; OnLoaded then does this
        // for the parts entered so far.
        if (IsLoadFinished)
            SetCollider(part, name, true);
        Refresh();
    }

    public void RemoveDynamicBone(EAttrModelType attr)
    {
        if (TypeOf(attr) is not { } type || !dynamicboneDict_.Remove(type, out var known))
            return;
        known.Part.SetDynamicBone(false);
        SetCollider(known.Part, known.Name, false);
    }

    /// <summary>By which the shapes are listed that hair keeps off.</summary>
    public string GetHairSkeleton() => Model.HairComp switch
    {
        null => "",
        { ModelHairType: EModelHairType.ECombineHair } joined => joined.CombinedSkeleton,
        _ => Model.GetAttr<string>(EAttrModelType.EModelHair) ?? "",
    };

    public void SetDynamicBoneEnable(bool enabled, EDynamicBoneType type)
    {
        // A wish for on counts only while this is enabled and not culled. On goes through the wait
        // of ApplySoon, off takes effect at once. The next Refresh writes over this flag.
        enableDynamicBone_[(int)type] = enabled && Enabled && !IsCulled;
        if (enabled)
            ApplySoon().Forget();
        else
            Apply();
    }

    /// <summary>Stops all for a while, and lets those go on again that may.</summary>
    public void SetDynamicBoneEnableForce(bool enabled)
    {
        // A start that still waits must not switch the parts on after StopAll, so its source goes
        // back first. The flags stay as they are, and a later call with true brings back just the
        // kinds that were on.
        ZCancelSource.Return(ref cancelSource_);
        if (enabled)
            ApplySoon().Forget();
        else
            StopAll();
    }

    public void SetDynamicBoneClip(string? clipName, EDynamicBoneType type)
    {
        if (dynamicboneDict_.TryGetValue(type, out var known))
            known.Part.SetClip(clipName);
    }

    public void Refresh()
    {
        // One answer for all kinds: what SetDynamicBoneEnable set for a single kind is lost here.
        Array.Fill(enableDynamicBone_, IsAllowed);
        ApplySoon().Forget();
    }

    /// <summary>Without the list of shapes hair hangs through shoulders, but the model is there.</summary>
    protected override async VeltTask OnLoading()
    {
        try
        {
            await dbColliderConfig_.Load(ConfigPath);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    protected override void OnLoaded()
    {
        // The body has to be entered before the loop below, since SetCollider does nothing while
        // Body is null.
        AddDynamicBone(EAttrModelType.EModelSkeleton, Model.ModelGoComp?.ModelScenode);
        Model.GetZModelComp<CombineComp>()?.ApplyDynamicBoneConfig();
        // Parts that were there before the body came near.
        foreach (var (part, name) in dynamicboneDict_.Values)
            SetCollider(part, name, true);
    }

    protected override void OnUnload()
    {
        ZCancelSource.Return(ref cancelSource_);
        dbColliderConfig_.Cancel();
        // Only the body leaves the dictionary. Other parts stay, stopped by StopAll, so that
        // OnLoaded can give them shapes again.
        RemoveDynamicBone(EAttrModelType.EModelSkeleton);
        Array.Clear(enableDynamicBone_);
        StopAll();
    }

    protected override void OnDestroy()
    {
        dynamicboneDict_.Clear();
        dbColliderConfig_.Release();
    }

    protected override void OnLodChanged(EModelLod lastLod) => Refresh();

    static EDynamicBoneType? TypeOf(EAttrModelType attr) => attr switch
    {
        EAttrModelType.EModelSkeleton => EDynamicBoneType.EBody,
        EAttrModelType.EModelHair => EDynamicBoneType.EHair,
        EAttrModelType.EModelCMountHeadWear => EDynamicBoneType.EHeadWear,
        EAttrModelType.EModelCMountTail => EDynamicBoneType.ETail,
        EAttrModelType.EModelCMountBack => EDynamicBoneType.EBack,
        _ => null,
    };

    void SetCollider(ZModelScenodeBase part, string name, bool enable)
    {
        if (name != "" && Body is { } body && dbColliderConfig_.Value is { } config && config.DynamicBoneColliderDict.TryGetValue(name, out var chains))
            part.SetDynamicBoneSetCollider(enable, body, chains.DynamicBoneColliderList);
    }

    async VeltTask ApplySoon()
    {
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        var token = cancelSource_.CreateToken();
        try
        {
            if (Model.TryGetAttrGoParent(out var parent) && parent.ModelUuid != 0)
            {
                if (!ZModelManager.Instance.TryGetModel(parent.ModelUuid, out var carrier))
                    return;
                // A carrier at zero is taken as not placed yet. Without a ModelGoComp the position
                // is null, which does not equal zero, so the loop ends.
                while (carrier.ModelGoComp?.Position == Vector3.Zero)
                    await ZTaskUtils.NextFrame(FramePhase.Update, token);
            }
            // Counted after the carrier has its place: with two frames to settle, a wait that
            // begins in frame 10 ends in frame 12.
            for (var frame = 0; frame < FramesToSettle; frame++)
                await ZTaskUtils.NextFrame(FramePhase.Update, token);
            ZCancelSource.ReleaseToken(token);
            // The flags are read only now, so a change made during the wait still counts.
            Apply();
        }
        catch (ZCancelException)
        {
        }
    }

    void Apply()
    {
        foreach (var (type, (part, _)) in dynamicboneDict_)
            part.SetDynamicBone(enableDynamicBone_[(int)type]);
    }

    void StopAll()
    {
        foreach (var (part, _) in dynamicboneDict_.Values)
            part.SetDynamicBone(false);
    }
}
