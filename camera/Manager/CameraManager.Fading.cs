using Orvex.ZGame.Timeline;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;
using ZPhysx;
using Zproto;

namespace Orvex.ZGame;

// Who stands between the camera and the player becomes translucent, and a body that the camera is about to enter makes way.
partial class CameraManager
{
    const int MostHits = 32;
    const float OPEN_CAMERA_MASK_ALPHA = 0.5f;

    /// <summary>Squared metres.</summary>
    const float disappearDistance_ = 0.5f, disappearAll_ = 0.2f;

    static readonly int occluderMask = ZLayerUtils.LAYER_MASK_BOSS | ZLayerUtils.LAYER_MASK_MONSTER | ZLayerUtils.LAYER_MASK_NPC | ZPhysics.BlockLayerMask;

    readonly HashSet<long> cullingEntitySet_ = [], targetTmpSet_ = [];
    readonly List<long> deletecullingList_ = [];
    float disappearValue_;
    ZModel? disappearing_;

    void FadeBodies()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { Model: { ModelGoComp: { } body } model } player || MainCamTrans is not { } eye)
            return;
        targetTmpSet_.Clear();
        var (way, value) = (body.LookAtPos - eye.Position, 0f);
        if (!CutsceneManager.Instance.InCutscene && player.GetLocalAttrState() != (int)EActorState.ActorStateSelfPhoto && CurrentState != CameraDefine.ECameraState.Skill)
        {
            FadeOccluders(eye.Position, way);
            value = GetTargetClipValue(way.SquaredLength);
        }
        ShowOthers();
        FadePlayer(model, value);
    }

    void FadePlayer(ZModel model, float value)
    {
        if (model == disappearing_ && ZMathExtension.FloatEquals(value, disappearValue_))
            return;
        (disappearing_, disappearValue_) = (model, value);
        model.SetAttr(EAttrModelType.ECameraAlpha, Mathf.Clamp01(1 - value));
    }

    /// <summary>How much of the body goes at a squared distance.</summary>
    internal static float GetTargetClipValue(float distance) =>
        distance >= disappearDistance_ ? 0 : distance < disappearAll_ ? 1 : 1 - (distance - disappearAll_) / disappearDistance_;

    void FadeOccluders(Vector3 eye, Vector3 way)
    {
        Span<RaycastHit> hits = stackalloc RaycastHit[MostHits];
        var count = ZPhysics.Scene == null ? 0
            : ZPhysics.GetRaycastCollider(eye, way.Normalized, occluderMask, way.Length * ZGlobalMgr<Global>.Instance.CamShowAlphaDis, hits);
        foreach (ref readonly var hit in hits[..count])
            if (PhysxExt.GetCollider(hit) is { } collider && ZCharController.Owner(collider) is { IsDestroying: false, IsPlayer: false } entity && AlphaOf(entity, Vector3.Distance(eye, hit.Point), Vector3.Distance(eye, collider.Bounds.ClosestPoint(eye))) is { } alpha)
            {
                ZEntityHelper.SetEntityCameraAlpha(entity, alpha);
                targetTmpSet_.Add(entity.Uuid);
                cullingEntitySet_.Add(entity.Uuid);
            }
    }

    /// <summary>Who was in the way and is no more.</summary>
    void ShowOthers()
    {
        deletecullingList_.Clear();
        foreach (var uuid in cullingEntitySet_)
            if (!targetTmpSet_.Contains(uuid))
                deletecullingList_.Add(uuid);
        foreach (var uuid in deletecullingList_)
        {
            cullingEntitySet_.Remove(uuid);
            if (ZEntityMgr.Instance.GetEntity(uuid) is { IsDestroying: false } entity)
                ZEntityHelper.SetEntityCameraAlpha(entity, 1);
        }
    }

    /// <summary>People to talk to stay until the camera is near them, and go when it would touch them.</summary>
    /// <param name="distance">along the way to the player</param>
    /// <param name="nearest">to any of the body</param>
    static float? AlphaOf(ZEntity entity, float distance, float nearest)
    {
        if (entity.EntType != EEntityType.EntNpc)
            return OPEN_CAMERA_MASK_ALPHA;
        var global = ZGlobalMgr<Global>.Instance;
        return distance >= global.NPCFadeOutDistance ? null : nearest < global.NPCDisappearDistance ? 0 : OPEN_CAMERA_MASK_ALPHA;
    }
}
