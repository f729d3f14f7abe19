/*
 * Plays the camera animation of one skill around the player, with the HUD off and many layers
 * hidden. OnEnter finds the clip by the skill effect id in the context, moves the rig's root to
 * the player and starts the clip; OnExit brings HUD and layers back.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;
using static Orvex.ZGame.CameraDefine;
using static Orvex.ZGame.CameraManager;

namespace Orvex.ZGame;

/// <summary>Flies round the player while a great skill is shown, who stands alone in the picture.</summary>
public sealed class CameraStateSkill() : CameraStateBase(ECameraState.Skill)
{
    const string SKILL_CAMERA_STATE_NAME_ = "Start", SKILL_CAMERA_OVERRIDE_CLIP_NAME_ = "as_camera_skill_start";

    /// <summary>
    /// Closing and opening use this one mask under the same culling type, so a layer added here is
    /// both hidden and shown again.
    /// </summary>
    static readonly int HiddenLayers = ZLayerUtils.LAYER_MASK_DEFAULT | ZLayerUtils.LAYER_MASK_FX | ZLayerUtils.LAYER_MASK_BLOCK | ZLayerUtils.LAYER_MASK_WATER | ZLayerUtils.LAYER_MASK_UI
        | ZLayerUtils.LAYER_MASK_SMALL_OBJECT | ZLayerUtils.LAYER_MASK_CHARACTER | ZLayerUtils.LAYER_MASK_BOSS | ZLayerUtils.LAYER_MASK_MONSTER | ZLayerUtils.LAYER_MASK_NPC
        | ZLayerUtils.LAYER_MASK_SCENE_OBJECT | ZLayerUtils.LAYER_MASK_BULLET | ZLayerUtils.LAYER_MASK_FARVIEW | ZLayerUtils.LAYER_MASK_FIELD;

    Animator? skillCameraAnimator_;
    AnimatorOverrides? skillAnimatorOverrideController_;

    protected override void InitTransitions() => ReturnWhenReleased();

    /// <summary>
    /// The override is dropped because Play hands it to the animator only when it makes a new one;
    /// a new rig's animator would otherwise go without.
    /// </summary>
    protected override void OnInit(Scenode rigObject) => (skillCameraAnimator_, skillAnimatorOverrideController_) = (rigObject.GetComponent<Animator>(), null);

    protected override void OnEnter(ECameraState lastState)
    {
        // Without show data it returns before anything is hidden or moved.
        if (!ZBattleDataMgr.Instance.TryGetShowDataCore(Context.SkillEffectId, EBattleDataType.ESkill, out var show))
        {
            ZDebug.LogError("no ShowAnimation find with  skillEffectId={0}", Context.SkillEffectId);
            return;
        }
        // The root is moved, not the camera, so that the clip plays relative to where the player
        // stands and faces.
        if (ZEntityMgr.Instance.PlayerEnt is { } player && VirtualCamera!.Transform.Parent is { } root)
            ZMathExtension.SafeSetPositionAndRotation(root, player.GetAttrGoPosition(), player.GetAttrGoRotation());
        Play(show.CameraAnimationClip);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.OnHudActive, false);
        CameraManager.Instance.CloseCullingMask(HiddenLayers, ECameraCullingType.BigSkill);
    }

    protected override void OnExit(ECameraState toState)
    {
        ZWorld.Instance.FireWorldEvent(EEventLocalType.OnHudActive, true);
        CameraManager.Instance.OpenCullingMask(HiddenLayers, ECameraCullingType.BigSkill);
    }

    void Play(AnimationClip? clip)
    {
        if (skillCameraAnimator_ is not { } animator || ZBattleDataMgr.Instance.CameraAnimatorController is not { } controller)
            return;
        // True at the first use and whenever the manager's controller has been exchanged.
        if (skillAnimatorOverrideController_?.Source != controller)
            animator.Controller = skillAnimatorOverrideController_ = new(controller);
        skillAnimatorOverrideController_[SKILL_CAMERA_OVERRIDE_CLIP_NAME_] = clip;
        // Time 0 starts the state from its beginning, even when the same skill is shown twice in a
        // row.
        animator.Play(SKILL_CAMERA_STATE_NAME_, -1, 0);
    }
}
