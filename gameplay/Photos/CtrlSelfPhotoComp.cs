using DAraz;
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>Who takes a picture of himself turns his body where others turn the camera.</summary>
public sealed class CtrlSelfPhotoComp : ZPlayerCtrlComponent, IUpdate
{
    /// <summary>Of the way, in each frame, so that it begins gently.</summary>
    const float TurnShare = 0.618f;

    public void Update(float deltaTime)
    {
        var input = PlayerInputController.Instance.InputRotateDir;
        if (input.SquaredLength < 1e-10f)
            return;
        if (MoveContext == null)
        {
            ZDebug.LogError("[MoveContext.SetMove] get input object ref is null!");
            return;
        }
        float speed = Global.SelfPhotoRotateSpeed;
        var rotation = Host.GetLocalAttrVirtualRot();
        MoveContext.SetAngleSpeedRotate(Quaternion.Slerp(rotation, rotation * Quaternion.Euler(0, speed * input.X * deltaTime, 0), TurnShare), speed, true);
    }
}
