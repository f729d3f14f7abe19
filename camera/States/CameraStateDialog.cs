using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Watches a talk, from where its templates say.</summary>
public sealed class CameraStateDialog() : CameraStateFreeLook(ECameraState.Dialog)
{
    protected override void InitTransitions() => ReturnWhenReleased();
}
