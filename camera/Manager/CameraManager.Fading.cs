using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// A body that the camera is about to enter makes way.
partial class CameraManager
{
    /// <summary>Squared metres.</summary>
    const float disappearDistance_ = 0.5f, disappearAll_ = 0.2f;

    float disappearValue_;

    void FadePlayer()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { Model: { ModelGoComp: { } body } model } player || MainCamTrans is not { } eye)
            return;
        var isOnShow = player.GetLocalAttrState() == (int)EActorState.ActorStateSelfPhoto || CurrentState == CameraDefine.ECameraState.Skill;
        var value = isOnShow ? 0 : GetTargetClipValue((eye.Position - body.LookAtPos).SquaredLength);
        if (ZMathExtension.FloatEquals(value, disappearValue_))
            return;
        disappearValue_ = value;
        model.SetAttr(EAttrModelType.ECameraAlpha, Mathf.Clamp01(1 - value));
    }

    /// <summary>How much of the body goes at a squared distance.</summary>
    internal static float GetTargetClipValue(float distance) =>
        distance >= disappearDistance_ ? 0 : distance < disappearAll_ ? 1 : 1 - (distance - disappearAll_) / disappearDistance_;
}
