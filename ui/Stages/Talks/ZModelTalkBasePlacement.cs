using Orvex.ZGame;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZUi;

public abstract class ZModelTalkBasePlacement : IZModelTalkPlacement
{
    protected static Camera Eye => CameraManager.Instance.MainCamera!;

    public abstract Vector3 GetModelPos(ZModel model, SpeakerPosition posEnum, Vector3 customOffset);

    /// <summary>Towards the camera, and as far aside as the place says.</summary>
    public Quaternion GetModelRotation(ZModel model, SpeakerPosition posEnum) =>
        Eye.Transform.Rotation * Quaternion.Euler(0, (QuestMgr.Instance.ModelTalkConfig?.PosAngleDict.GetValueOrDefault(posEnum) ?? 0) + 180, 0);

    protected static Vector3 PlaceOf(SpeakerPosition position) => QuestMgr.Instance.ModelTalkConfig?.SpeakerPosDict.GetValueOrDefault(position) ?? default;

    /// <summary>A place as the camera sees it: to the right, upwards and away.</summary>
    protected static Vector3 Before(Transform eye, float right, float up, float ahead) => eye.Position + eye.Right * right + eye.Up * up + eye.Forward * ahead;
}
