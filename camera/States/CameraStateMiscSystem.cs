using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Shows the player's character beside a screen that is about it.</summary>
public sealed class CameraStateMiscSystem() : CameraStateFreeLook(ECameraState.MiscSystem)
{
    protected override void InitTransitions() => ReturnWhenReleased();

    protected override void OnStateUpdate(float deltaTime) { }
}
