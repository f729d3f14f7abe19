using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>Fades a character at whom the camera looks up from below and very near.</summary>
public sealed class CameraAlphaCheckComp : ZComponent, IUpdate
{
    /// <summary>Squared metres, and degrees from the way on which the body stands.</summary>
    const float DISTANCE_THRESHOLD_SQR = 9, ANGLE_THRESHOLD = 50;

    const float Bend = 0.0006f, Fall = -0.013f, SameAlpha = 0.01f;

    float curAlpha_;

    public override void OnCreate() => curAlpha_ = 1;

    public void Update(float deltaTime)
    {
        if (CameraManager.Instance.MainCamTrans is not { } camera || Host.Model is not { ModelGoComp: { } body } model)
            return;
        var (way, alpha) = (body.ChestPos - camera.Position, 1f);
        if (way.SquaredLength < DISTANCE_THRESHOLD_SQR && Vector3.Angle(way, body.Up) is var angle and < ANGLE_THRESHOLD)
            alpha = (Bend * angle + Fall) * angle;
        if (MathF.Abs(alpha - curAlpha_) <= SameAlpha)
            return;
        curAlpha_ = alpha;
        model.SetAttr(EAttrModelType.ECameraAngleAlpha, alpha);
    }
}
