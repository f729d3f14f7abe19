/*
 * Runs the fishing gear of one model: it plays clips on the controllers of rod and fish, moves the
 * line with the rod and hands the left hand's target to the limb component. InitRod and InitFish
 * take the gear in, and their destroy counterparts or OnUnload let it go. A set rodGo_ marks that
 * there is a rod, and LateUpdate does nothing without it. Subclasses decide how clips are held,
 * where a controller comes from and how it is given back.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Moves a fishing rod and the fish on it, draws the line, and puts the left hand on the rod.</summary>
public abstract partial class AnimFishingCompBase : ZModelComp, IInCutsceneChanged, ILateUpdate
{
    const string HAND_IK_POINT = "ap_handik_l_point";

    Quaternion ikRotation_ = Quaternion.Identity;
    ZModelScenodeBase? rodGo_;
    BoneTransformBinder handIKBinder_;
    IAnimController? rodController_, fishController_;
    bool fishingIKEnabled_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>Keeps clips of rods ready.</summary>
    public abstract VeltTask PreLoadClips(ZList<string> clipNames);

    /// <summary>Lets go of clips, rod and fish.</summary>
    public void Clear()
    {
        ReleaseClips();
        ClearRod();
        ClearFish();
    }

    public void PlayRodManualClip(string clipName, EAnimLayer layer, float fadeDuration) => Playing(rodController_)?.PlayManualClip(clipName, layer, fadeDuration);

    public void PlayFishManualClip(string clipName, EAnimLayer layer, float fadeDuration) => Playing(fishController_)?.PlayManualClip(clipName, layer, fadeDuration);

    public void InitRod(ZModelScenodeBase rodGoBase)
    {
        // Set first, because binding the line points and placing the rod both read it.
        rodGo_ = rodGoBase;
        bindFishingLineTransform();
        if (!rodGoBase.TryBindTransform(HAND_IK_POINT, ref handIKBinder_))
            ZDebug.LogError("没有找到鱼竿手IK点:{0}", HAND_IK_POINT);
        initRodOffset();
        // Not awaited: the rod can be used before its line exists, and moveRodLine does nothing
        // until then.
        createFishingLineAsync().Forget();
        // The former controller is let go before the field is overwritten; otherwise LetGo would
        // miss it.
        ClearRod();
        rodController_ = ControllerOf(EAttrModelType.EModelCMountFishingRod);
    }

    public void OnRodDestroy()
    {
        // Only the unbinding depends on a rod. The rest runs without one too, as OnUnload calls
        // this in any case.
        if (rodGo_ != null)
        {
            unbindFishingLineTransform();
            handIKBinder_.Unbind();
        }
        rodGo_ = null;
        ClearRod();
        destroyFishingLine();
    }

    public void InitFish()
    {
        ClearFish();
        fishController_ = ControllerOf(EAttrModelType.EModelCMountFishingFish);
    }

    public void OnFishDestroy() => ClearFish();

    public void EnableFishingIK(bool isEnable)
    {
        // Only a change goes further, so the call from OnDestroy leaves the model's IK attribute
        // alone if fishing IK was not on.
        if (isEnable == fishingIKEnabled_)
            return;
        fishingIKEnabled_ = isEnable;
        // The next state may have set its own already.
        if (isEnable || Model.GetAttr<int>(EAttrModelType.EModelAnimIKType) == (int)EAnimIKType.EFishing)
            Model.SetAttr(EAttrModelType.EModelAnimIKType, (int)(isEnable ? EAnimIKType.EFishing : EAnimIKType.ENone));
        Model.SetModelFishingHandIKPosOffset(isEnable ? getIKPosOffsetByGender() : Vector3.Zero);
        // LateUpdate stops sending targets once the flag is off, so the last hold has to be
        // cleared here; a zero position means no rod.
        if (!isEnable)
            Model.AnimIKComp?.SetFishingHandIkPos(Vector3.Zero, Vector3.Zero, Quaternion.Identity);
    }

    public void LateUpdate(float deltaTime)
    {
        if (rodGo_ == null)
            return;
        // The line follows the rod even when the hand is not led.
        moveRodLine();
        if (!fishingIKEnabled_ || Model.AnimIKComp is not { } limbs)
            return;
        // Offset and extra turn are given in the axes of the hand point, so its rotation is
        // applied to both. If the point is turned by 180 degrees about Y, an offset of (0.1, 0, 0)
        // becomes (-0.1, 0, 0).
        var rotation = handIKBinder_.Rotation;
        limbs.SetFishingHandIkPos(handIKBinder_.Position, rotation * Model.GetModelFishingHandIKPosOffset(), rotation * ikRotation_);
    }

    public void InCutsceneChanged(bool inCutscene)
    {
        // Runs the LOD handling again after a cutscene although the level has not changed, which
        // is why the current level is passed as the last one.
        if (!inCutscene)
            OnLodChanged(CurrentLod);
    }

    private protected abstract void ReleaseClips();

    /// <returns>null for a thing that has no clips</returns>
    private protected abstract IAnimController? ControllerOf(EAttrModelType mount);

    private protected virtual void LetGo(IAnimController controller) { }

    /// <summary>
    /// Read as Euler angles from the first three entries; a missing or shorter list gives no extra
    /// turn.
    /// </summary>
    protected override void OnCreate() => ikRotation_ = Global.FishingIKRotation is [var x, var y, var z, ..] ? Quaternion.Euler(x, y, z) : Quaternion.Identity;

    protected override void OnUnload()
    {
        base.OnUnload();
        // Drops rod and line; Clear then adds clips and fish. Its second pass over the rod
        // controller finds null and does nothing.
        OnRodDestroy();
        Clear();
    }

    /// <summary>The next owner's hands are free.</summary>
    protected override void OnDestroy() => EnableFishingIK(false);

    void ClearRod() => Drop(ref rodController_);

    void ClearFish() => Drop(ref fishController_);

    /// <summary>
    /// Clearing the field after LetGo keeps a controller from being let go twice, which matters
    /// where LetGo returns it to a pool.
    /// </summary>
    void Drop(ref IAnimController? controller)
    {
        if (controller is { } held)
            LetGo(held);
        controller = null;
    }

    void initRodOffset()
    {
        // Without a table row for this rod it keeps the place it was mounted with.
        if (!FishingRodTableBase.Rows.TryGetValue(Model.GetModelFishingRodConfigId(), out var row, false))
            return;
        rodGo_!.SetLocalEuler(row.MountRot);
        rodGo_.SetLocalPosition(row.MountOffset);
    }

    /// <summary>
    /// Every gender but EM takes the female offset, and a list with fewer than three entries gives
    /// zero.
    /// </summary>
    Vector3 getIKPosOffsetByGender() => (Model.ModelGender == EModelGender.EM ? Global.FishingIKMaleOffset : Global.FishingIKFemaleOffset) is [var x, var y, var z, ..]
        ? new(x, y, z) : Vector3.Zero;

    /// <summary>
    /// Turns a controller that IsNull reports into a plain null, so that the ?. of the callers
    /// skips the clip.
    /// </summary>
    static IAnimController? Playing(IAnimController? controller) => controller.IsNull() ? null : controller;
}
