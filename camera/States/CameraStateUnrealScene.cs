using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Shows the scene that a screen has of its own. The screen sends the camera there and calls it back.</summary>
public sealed class CameraStateUnrealScene() : CameraStateFreeLook(ECameraState.UnrealScene)
{
    protected override void OnExit(ECameraState toState)
    {
        base.OnExit(toState);
        Context.RemoveAllConfig();
    }
}
