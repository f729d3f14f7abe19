using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Nothing to follow: the camera stays where the scene put it.</summary>
public sealed class CameraStateVoid() : CameraStateBase(ECameraState.Void);
