/*
 * Changes an actor's model when a clip plays and changes it back when the clip pauses: alpha,
 * dynamic bones, shadows, figure, height or weapon. Bind hands the actor to the behaviours of the
 * clips, and ActorSwitchBehaviour calls Switch with true and later with false, while the
 * subclasses say what that does. They store no earlier state: the end of a clip sets a fixed
 * value, calls a reset or goes by the model's attributes. The model is looked up through the actor
 * at each callback, so one that is gone is skipped.
 */
using Magic;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that change one thing about an actor while they last.

/// <summary>Knows the model of its actor until that goes back.</summary>
public abstract class ActorSwitchTrack<Behav> : TrackAssetEx<Behav>, ISecondBindable where Behav : ActorSwitchBehaviour, new()
{
    public void Bind(ITrackBindHandler handler)
    {
        var actor = handler.ActorOf(this);
        foreach (var clip in Clips)
            if ((clip.Asset as PlayableAssetEx<Behav>)?.behaviour is { } each)
                each.Actor = actor;
    }
}

[Serializable]
public abstract class ActorSwitchBehaviour : PlayableBehaviourEx
{
    [NonSerialized] public ActorModelData? Actor;
    bool isOn;

    /// <summary>None once it has gone back.</summary>
    private protected ZModel? Model => Actor?.Model;

    private protected abstract void Switch(ZModel model, bool on);

    protected sealed override void OnPlayableCreateCallback(Playable p) => isOn = false;

    protected sealed override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        // Without a model the flag stays off, so a later play can still switch. With one, it keeps
        // a repeated play from switching twice.
        if (isOn || Model is not { } model)
            return;
        isOn = true;
        Switch(model, true);
    }

    protected sealed override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        // Only a change that was made is taken back. The flag is cleared even if the model has
        // gone, so the next play begins anew.
        if (isOn && Model is { } model)
            Switch(model, false);
        isOn = false;
    }
}

public sealed class ActorTransparencyTrack : ActorSwitchTrack<ActorTransparencyBehaviour>;
public sealed class ActorTransparency : PlayableAssetEx<ActorTransparencyBehaviour>;

[Serializable]
public sealed class ActorTransparencyBehaviour : ActorSwitchBehaviour
{
    /// <summary>1 shows all of him.</summary>
    public float Transparency;

    /// <summary>
    /// The end sets full alpha, not what was there before the clip.
    /// </summary>
    private protected override void Switch(ZModel model, bool on) => Show(model, on ? Transparency : 1);

    // The cutscene shows its actors when it begins, which may be after the clip.
    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (Model is { } model)
            Show(model, Transparency);
    }

    static void Show(ZModel model, float power)
    {
        ZModelHelper.SetAlpha(model, EModelRenderMask.All, power, EModelAlphaSourceType.ECutScene, true);
        model.CheckAttrChanged();
    }
}

public sealed class DisableDynamicBoneTrack : ActorSwitchTrack<DisableDynamicBoneBehaviour>;
public sealed class DisableDynamicBone : PlayableAssetEx<DisableDynamicBoneBehaviour>;

[Serializable]
public sealed class DisableDynamicBoneBehaviour : ActorSwitchBehaviour
{
    public EDynamicBoneTypeFlag BoneFlag = (EDynamicBoneTypeFlag)(-1);
    public bool IsToolAdded;

    private protected override void Switch(ZModel model, bool on)
    {
        if (model.GetZModelComp<DynamicBoneComp>() is not { } bones)
            return;
        // At the end the bones come on again, unless the model has the attribute and it is false.
        // TimelineUtil.Prepare sets it so, and then the bones stay off after the clip, too.
        var enabled = !on && !(model.TryGetAttr<bool>(EAttrModelType.EModelDynamicBoneEnabled, out var own) && !own);
        // Bit n of BoneFlag stands for the type of value n: a flag of 5 takes types 0 and 2, and
        // the default of -1 takes all from EBody to EBack.
        for (var type = EDynamicBoneType.EBody; type <= EDynamicBoneType.EBack; type++)
            if (((int)BoneFlag & 1 << (int)type) != 0)
                bones.SetDynamicBoneEnable(enabled, type);
    }
}

public sealed class DisableActorSampleShadowTrack : ActorSwitchTrack<DisableActorSampleShadowBehaviour>;
public sealed class DisableActorSampleShadow : PlayableAssetEx<DisableActorSampleShadowBehaviour>;

[Serializable]
public sealed class DisableActorSampleShadowBehaviour : ActorSwitchBehaviour
{
    private protected override void Switch(ZModel model, bool on) => model.RenderComp?.SetSampleShadowBool(!on, (uint)EModelRenderMask.All);
}

public sealed class PlayerModelRenderTrack : ActorSwitchTrack<PlayerModelRenderBehaviour>;
public sealed class PlayerModelRender : PlayableAssetEx<PlayerModelRenderBehaviour>;

[Serializable]
public sealed class PlayerModelRenderBehaviour : ActorSwitchBehaviour
{
    public EModelRenderMask ModelRenderMask;
    public float Opacity;

    /// <summary>
    /// The end sets 1 on the same mask, so ModelRenderMask must not change while the clip runs, or
    /// what it left out stays at Opacity.
    /// </summary>
    private protected override void Switch(ZModel model, bool on) => model.RenderComp?.SetDisappear(on ? Opacity : 1, (uint)ModelRenderMask, (int)EModelAlphaSourceType.ECutScene);
}

public sealed class ResetPlayerPinchTrack : ActorSwitchTrack<ResetPlayerPinchBehaviour>;
public sealed class ResetPlayerPinch : PlayableAssetEx<ResetPlayerPinchBehaviour>;

/// <summary>Gives the player the usual figure.</summary>
[Serializable]
public sealed class ResetPlayerPinchBehaviour : ActorSwitchBehaviour
{
    const string Usual = "pinch/pinchvalue/ch_m_skeleton_m";

    private protected override void Switch(ZModel model, bool on)
    {
        // Neither task is awaited, so the figure may change some time after the clip has begun or
        // ended.
        if (model.GetZModelComp<PinchComp>() is { } figure)
            (on ? figure.ApplyPinchConfig(Usual, false) : figure.ResetPinch()).Forget();
    }
}

public sealed class UnifyPlayerHeightTrack : ActorSwitchTrack<UnifyPlayerHeightBehaviour>;
public sealed class UnifyPlayerHeight : PlayableAssetEx<UnifyPlayerHeightBehaviour>;

[Serializable]
public sealed class UnifyPlayerHeightBehaviour : ActorSwitchBehaviour
{
    const float Usual = 0.9506f;

    private protected override void Switch(ZModel model, bool on)
    {
        if (model.GetZModelComp<PinchComp>() is not { } figure)
            return;
        if (on)
            figure.ApplyHeight(Usual);
        else
            figure.ResetHeight();
    }
}

public sealed class WeaponToHandTrack : ActorSwitchTrack<WeaponToHandBehaviour>;
public sealed class WeaponToHandClip : PlayableAssetEx<WeaponToHandBehaviour>;

[Serializable]
public sealed class WeaponToHandBehaviour : ActorSwitchBehaviour
{
    private protected override void Switch(ZModel model, bool on)
    {
        // RefreshMountToHand gets true at both ends of the clip, so only this attribute tells the
        // start from the end.
        model.SetAttr(EAttrModelType.EModelAnimTakeWeapon, on);
        model.AnimWeaponComp?.RefreshMountToHand(true);
    }
}
