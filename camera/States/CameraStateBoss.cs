using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Stays as long as it is asked for. It has no place among the camera's states.</summary>
public sealed class CameraStateBoss(ECameraState state) : CameraStateBase(state)
{
    protected override void InitTransitions() => ReturnWhenReleased();
}
