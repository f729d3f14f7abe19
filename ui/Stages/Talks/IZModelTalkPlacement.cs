using Orvex.ZGame;
using Weftwright.Logic;

namespace Orvex.ZUi;

/// <summary>Where speakers stand before the camera, and how they turn.</summary>
public interface IZModelTalkPlacement
{
    Vector3 GetModelPos(ZModel model, SpeakerPosition posEnum, Vector3 customOffset);
    Quaternion GetModelRotation(ZModel model, SpeakerPosition posEnum);
}
