/*
 * Makes the hair follow the base layer of the body's animation. The body's controller reports
 * state changes to onBodyStateChanged, which chooses a state or clip and plays it through the base
 * class; that calls OnPlayed, which passes a new clip name on to the hair's dynamic bones.
 */
using DAraz.Pool.Collections;
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>Hair that goes with what the body does.</summary>
public abstract class AnimHairCompBase : AnimMountCompBase
{
    /// <summary>
    /// The body clip "a_wpnpc_base_walk" leads to the hair clip "a_wpnpc_hair_walk", if that
    /// exists.
    /// </summary>
    const string WPNPC = "_wpnpc_", BASE = "_base_", HAIR = "_hair_";

    /// <summary>
    /// Kept in a field so that unregistering passes the same delegate as registering.
    /// </summary>
    readonly ZControllerStateCallback onBodyStateChanged_;
    string? lastBaseClipName_;

    protected AnimHairCompBase(MountTemplate template) : base(template) => onBodyStateChanged_ = onBodyStateChanged;

    private protected override string? TemplateAddress => Model.GetAttrAnimHairTemplate();
    private protected override ZModelScenodeBase? Part => Model.HairComp?.HairScenode;

    protected override void OnLoaded()
    {
        Model.AnimComp?.RegOnControllerStateChanged(onBodyStateChanged_);
        base.OnLoaded();
    }

    protected override void OnUnload()
    {
        Model.AnimComp?.UnregOnControllerStateChanged(onBodyStateChanged_);
        base.OnUnload();
        lastBaseClipName_ = null;
    }

    /// <summary>The same state where hair has it, a clip that the model names once, the clip that belongs to that of the body, or what comes nearest.</summary>
    void onBodyStateChanged(EAnimLayer layer, bool isLoopEnd, float normalizedTime, float length, string mainClipName, in ZControllerState state)
    {
        if (layer != EAnimLayer.BaseLayer || isLoopEnd)
            return;
        if (useStateAnim(state.baseStateEnum))
            PlayBaseState(state.baseStateEnum, normalizedTime, state.baseParam, state.baseStayLastFrame);
        else if (Model.GetAttrHairOverrideAnim() is { Length: > 0 } once)
        {
            // Emptied before playing, so that the next state change does not use the clip again.
            Model.SetAttrHairOverrideAnim("");
            PlayManualClip(once, state.baseFadeDuration, normalizedTime);
        }
        else if (mainClipName.Contains(WPNPC) && mainClipName.Contains(BASE) && mainClipName.Replace(BASE, HAIR) is var own && ZAnimClipManager.Instance.IsClipExist(own))
            PlayManualClip(own, state.baseFadeDuration, normalizedTime);
        else
            PlayBaseState(state.baseStateEnum == EAnimBase.ENone ? EAnimBase.EIdle : state.baseStateEnum, -1, default, false);
    }

    /// <summary>
    /// True if the body plays the state itself: the state is not in the override list, has no clip
    /// name at its index, or has an empty one there.
    /// </summary>
    bool useStateAnim(EAnimBase baseState)
    {
        if (baseState == EAnimBase.ENone || string.IsNullOrEmpty(Model.GetAttrAnimHairTemplate()))
            return false;
        // The body plays a clip of its own in that state.
        return Model.GetAttr<AnimBaseData>(EAttrModelType.EModelAnimOverrideByName) is not { } instead
            || instead.states.IndexOf(baseState) is var i && (i < 0 || i >= instead.clipNames.Count || string.IsNullOrEmpty(instead.clipNames[i]));
    }

    private protected override void OnPlayed()
    {
        if (Ready is not { } hair || Model.GetZModelComp<DynamicBoneComp>() is not { } bones)
            return;
        var clip = hair.ControllerState.baseClipName;
        // Bones are told only of a different clip, so replaying the same one does not set it
        // again.
        if (clip != null && clip != lastBaseClipName_)
            bones.SetDynamicBoneClip(clip, EDynamicBoneType.EHair);
        lastBaseClipName_ = clip;
    }
}
