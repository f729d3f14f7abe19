using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Stays where a talk puts it.</summary>
public sealed class CameraStateModelTalk() : CameraStateBase(ECameraState.ModelTalk);
