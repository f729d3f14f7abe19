using VeltEngine;
using VeltEngine.UI;

namespace Orvex.ZGame;

/// <summary>Covers the whole canvas with content of 16:9; what does not fit hangs over on both sides.</summary>
public sealed class SplashScreenFit : VeltBehaviour
{
    const float Width = 1920, Height = 1080, SCALE_PRECISION = 0.0001f;

    public Vector2 ResourceStandaloneSize = new(Width, Height);

    CanvasScaler? m_CanvasScaler;

    protected override void Start() => SetScreenFit();

    public void SetScreenFit()
    {
        if (!Application.IsPlaying || Transform is not RectTransform rect)
            return;
        var scale = ScaleFor(getCanvasSize()) + SCALE_PRECISION;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f, 0.5f);
        rect.SetSizeWithCurrentAnchors(Axis.Horizontal, scale * Width);
        rect.SetSizeWithCurrentAnchors(Axis.Vertical, scale * Height);
    }

    internal static float ScaleFor(Vector2 canvas) => canvas.X / canvas.Y < Width / Height ? canvas.Y / Height : canvas.X / Width;

    Vector2 getCanvasSize()
    {
        m_CanvasScaler ??= GetComponentInParent<CanvasScaler>(includeInactive: true);
        return m_CanvasScaler ? ((RectTransform)m_CanvasScaler!.Transform).Rect.Size : new Vector2(Screen.Width, Screen.Height);
    }
}
