/*
 * Derives the canvas size, the ratio to pixels and the notch margins from the screen and the
 * scaler's reference resolution. UpdateMatchWidthOrHeight runs at the start and again through
 * ScreenChanged when ZUiRootCulling sees another screen size. It hands the notch to
 * SetNotchHeight, which moves the edges of the layers through UpdateNotchHeight when the value or
 * the side has changed.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

// Sizes are in canvas units unless said otherwise.
partial class ZUiRoot
{
    /// <summary>
    /// The constants answer as long as there is no scaler, which is so before Adopt and after
    /// UnInit.
    /// </summary>
    public Vector2 ScreenDesignSize => canvasScaler_ ? canvasScaler_!.ReferenceResolution : new(DESIGNSIZE_WIDTH, DESIGNSIZE_HEIGHT);

    /// <summary>In pixels.</summary>
    public Vector2 CurScreenSize { get; private set; }

    public Vector2 CurCanvasSize { get; private set; }

    /// <summary>Without the notch, which counts once.</summary>
    public Vector2 CurCanvasSafeSize { get; private set; }

    /// <summary>Canvas units for one pixel.</summary>
    public float ScreenRatio { get; private set; }

    public int NotchHeight { get; private set; }
    public float NotchRatio { get; private set; }

    /// <summary>The sides on which layers keep clear of the notch.</summary>
    public ENotchOffsetDir NotchOffsetDir { get; private set; }

    public Vector2 GetUIScreenSize() => rectTransformUIRoot_!.SizeDelta;

    /// <summary>The canvas keeps the design's height on a wider screen and its width on all others.</summary>
    public void UpdateMatchWidthOrHeight()
    {
        if (!canvasScaler_)
            return;
        canvas_!.RenderMode = RenderMode.ScreenSpaceCamera;
        canvas_.WorldCamera = uiCam_;
        rootTrans_!.SetLocalPositionAndRotation(Vector3.Zero, Quaternion.Identity);

        var design = canvasScaler_!.ReferenceResolution;
        var screen = CurScreenSize = new(Screen.Width, Screen.Height);
        // With a design of 1920x1080, a screen of 2400x1080 has 2.22 against 1.78: height is
        // matched, the ratio is 1 and the canvas is 2400x1080. A screen of 1024x768 has 1.33:
        // width is matched, the ratio is 1.875 and the canvas is 1920x1440.
        var isWider = screen.X / screen.Y > design.X / design.Y;
        canvasScaler_.MatchWidthOrHeight = isWider ? 1 : 0;
        ScreenRatio = isWider ? design.Y / screen.Y : design.X / screen.X;
        CurCanvasSize = isWider ? new(ScreenRatio * screen.X, design.Y) : new(design.X, ScreenRatio * screen.Y);
        // A screen that is not wider passes 0, which also clears margins left from a wider one.
        SetNotchHeight(isWider ? DeviceNotch : 0, ENotchOffsetDir.All);
        // Reads the NotchHeight that the call above has set: 2400 with a notch of 90 gives 2310.
        CurCanvasSafeSize = new(CurCanvasSize.X - NotchHeight, CurCanvasSize.Y);
    }

    public void SetNotchHeight(int notchHeight, ENotchOffsetDir notchOffsetDir)
    {
        if (notchHeight == NotchHeight && notchOffsetDir == NotchOffsetDir)
            return;
        (NotchHeight, NotchOffsetDir) = (notchHeight, notchOffsetDir);
        UpdateNotchHeight();
    }

    public void UpdateNotchHeight()
    {
        var left = NotchOffsetDir is ENotchOffsetDir.Left or ENotchOffsetDir.All ? NotchHeight : 0;
        var right = NotchOffsetDir is ENotchOffsetDir.Right or ENotchOffsetDir.All ? NotchHeight : 0;
        // A notch of 90 on all sides gives offsets of (90, 0) and (-90, 0), as the upper right
        // corner moves inwards with negative values. The SDK layer is left as it is.
        for (var layer = EUiLayer.UILayerBottom; layer < EUiLayer.UILayerCount; layer++)
            if (layer != EUiLayer.UILayerSDK && UILayerManager.GetLayerInfo(layer) is { RectTransform: var rect })
                (rect.OffsetMin, rect.OffsetMax) = (new(left, 0), new(-right, 0));
    }

    internal void ScreenChanged()
    {
        // The sizes come first, so that listeners to the two events read the new values.
        UpdateMatchWidthOrHeight();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.UIResolutionChange);
        CallLuaBridge.DispatchEvent("UIResolutionChange");
    }
}
