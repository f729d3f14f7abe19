using Orvex.Core;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Hud;

// The screen, and the camera that looks at the world.
partial class HudMgr
{
    /// <summary>Metres that a plate needs above its anchor.</summary>
    const float PlateHeight = 0.8f;
    const float AboveEdge = 5, LowestShare = 0.8f;

    public Camera? GetHudMainCamera() => (GameContext.IsHudTest ? Camera.Main : CameraManager.Instance.MainCamera) is { } camera && camera ? camera : null;

    internal HudView? View => GetHudMainCamera() is { } camera ? ViewOf(camera) : null;

    void MeasureScreen() => ScreenScale = new(Screen.Width / HudUtility.BaseScreenSize.X, Screen.Height / HudUtility.BaseScreenSize.Y);

    /// <summary>Letters keep their shape on screens of other proportions.</summary>
    HudView ViewOf(Camera camera) => new(camera, Screen.Width, Screen.Height, MathF.Min(ScreenScale.X, ScreenScale.Y), HeadUpDisplayFactor);

    /// <summary>Pulls an anchor back that has left the screen above or below.</summary>
    /// <param name="goHeight">by how many metres at most</param>
    public Vector3 GetInScreenPos(Vector3 pos, float goHeight)
    {
        if (GetHudMainCamera() is not { } camera)
            return pos;
        var up = Vector3.Up * PlateHeight;
        var top = camera.WorldToViewport(pos + up);
        var bottom = camera.WorldToViewport(pos).Y;
        var border = HudSetting.Instance.NormalConfig.HudScreanBorder;
        if (top.Z < 0 || top.Y < 1 && bottom >= 0 || top.Y > border.X || bottom < border.Y)
            return pos;
        if (top.Y < 1)
            return camera.ScreenToWorld(camera.WorldToScreen(pos) with { Y = AboveEdge });
        var lowered = camera.WorldToScreen(camera.ScreenToWorld(camera.WorldToScreen(pos + up) with { Y = Screen.Height }) - up);
        var place = camera.ScreenToWorld(lowered with { Y = MathF.Max(lowered.Y, LowestShare * Screen.Height) });
        return MathF.Abs(place.Y - pos.Y) <= goHeight ? place : pos;
    }
}
