/*
 * Owns a device camera, shows its texture on cameraScanResult_ and looks for a QR code at
 * intervals. InitLensfeed has to succeed before PlayScanQrCode has an effect; from then on Update
 * refreshes, aligns and scans. The first text found stops the camera and goes to the listeners,
 * and a new scan needs another PlayScanQrCode. Disabling stops the camera but keeps it, destroying
 * releases it.
 */
using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Shows what a camera sees until there is a QR code in it, and hands its text to scripts: anybody may have written that.</summary>
public sealed class ZQrCode : VeltBehaviour
{
    /// <summary>
    /// The negative width runs from 1 back to 0, which flips the picture from left to right.
    /// </summary>
    static readonly Rect uvRectForVideoVerticallyMirrored = new(1, 0, -1, 1), uvRectForVideoNotVerticallyMirrored = new(0, 0, 1, 1);

    [SerializeField] ZRawImage? cameraScanResult_;

    /// <summary>Seconds between two looks at the picture, which are costly.</summary>
    [SerializeField] float scanInterval_ = 0.2f;

    DeviceCamera? lensfeed_;
    bool isScan_, isFrontFacing_;
    float lastScanTime_;
    /// <summary>
    /// Kept between scans, so that not every look allocates an array.
    /// </summary>
    Color32[] pixels_ = [];
    ZVeltEvent<string>? onScanEnd_;

    /// <returns>False without a camera.</returns>
    public bool InitLensfeed(int texWidth, int texHeight)
    {
        if (getCameraDeviceName() is not { Length: > 0 } device)
            return false;
        // Comes after the search for a device, so a failed call leaves the present camera as it
        // is, and a successful one gives it up before opening the next.
        Release();
        lensfeed_ = new(device, texWidth, texHeight);
        cameraScanResult_!.Texture = lensfeed_.Texture;
        return true;
    }

    public void PlayScanQrCode()
    {
        // Keeps the rule that isScan_ is set only while there is a camera; Update uses lensfeed_
        // without a check because of it.
        if (lensfeed_ == null)
            return;
        isScan_ = true;
        lensfeed_.Play();
    }

    public void StopScanQrCode()
    {
        isScan_ = false;
        lensfeed_?.Stop();
    }

    /// <param name="func">Gets the text of the code.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddValueEndChangeListener(LuaFunction? func, bool clear = true) => (onScanEnd_ ??= new()).AddListener(func, clear);

    protected override void Update()
    {
        if (!isScan_)
            return;
        // Runs each frame to keep the picture moving; only the scan waits for the interval.
        lensfeed_!.Refresh();
        if (Time.RealtimeSinceStartup - lastScanTime_ <= scanInterval_)
            return;
        lastScanTime_ = Time.RealtimeSinceStartup;
        // Rotation and size are read anew at each look, so a change while the camera runs is
        // followed.
        AdjustScanResultAngle(lensfeed_);
        AdjustScanResultSize(lensfeed_.Texture);
        if (Scan(lensfeed_.Texture) is not { } text)
            return;
        // Stops before the listeners are told. A listener may thus start the next scan at once
        // without having it stopped again here.
        StopScanQrCode();
        onScanEnd_?.Invoke(text);
    }

    protected override void OnDisable() => StopScanQrCode();

    protected override void OnDestroy()
    {
        Release();
        onScanEnd_?.RemoveAllListeners();
    }

    /// <summary>One that looks away from the user, if there is any.</summary>
    string? getCameraDeviceName()
    {
        var devices = DeviceCamera.Devices;
        if (devices.Count == 0)
            return null;
        // When all cameras face the user this gives a default value, known by its empty name, and
        // the first device is taken instead.
        var chosen = devices.FirstOrDefault(device => !device.IsFrontFacing);
        if (string.IsNullOrEmpty(chosen.Name))
            chosen = devices[0];
        isFrontFacing_ = chosen.IsFrontFacing;
        return chosen.Name;
    }

    /// <summary>Upright however the machine is held, and no mirror.</summary>
    void AdjustScanResultAngle(DeviceCamera camera)
    {
        var isMirrored = camera.VideoVerticallyMirrored;
        // A front camera turns the other way: a rotation of 90 gives 90 for it and -90 for a back
        // camera. The extra 180 belongs to the flip below, for half a turn and a flip from left to
        // right together undo a vertical mirroring.
        var angle = (isFrontFacing_ ? camera.VideoRotationAngle : -camera.VideoRotationAngle) + (isMirrored ? 180 : 0);
        cameraScanResult_!.Transform.LocalEulerAngles = new(0, 0, angle);
        // Flips when just one of the two holds. A mirrored picture of a front camera needs no
        // flip, since both would cancel out.
        cameraScanResult_.UvRect = isMirrored != isFrontFacing_ ? uvRectForVideoVerticallyMirrored : uvRectForVideoNotVerticallyMirrored;
    }

    /// <summary>Covers the screen.</summary>
    void AdjustScanResultSize(Texture2D picture)
    {
        var screen = ((RectTransform)cameraScanResult_!.Canvas!.Root.Transform).Rect;
        // The larger ratio leaves no gap, and the rest hangs over the edge: 640 by 480 on 1920 by
        // 1080 gives 3 and 2.25, so the picture becomes 1920 by 1440.
        var scale = MathF.Max(screen.Width / picture.Width, screen.Height / picture.Height);
        var rect = cameraScanResult_.RectTransform;
        rect.SetSizeWithCurrentAnchors(Axis.Horizontal, picture.Width * scale);
        rect.SetSizeWithCurrentAnchors(Axis.Vertical, picture.Height * scale);
    }

    string? Scan(Texture2D picture)
    {
        var seen = picture.GetPixels<Color32>();
        // The length must match exactly, because the whole array is handed to the scanner with the
        // width and height.
        if (pixels_.Length != seen.Length)
            pixels_ = new Color32[seen.Length];
        seen.CopyTo(pixels_);
        return QrCodeUtil.ScanQrCode(pixels_, picture.Width, picture.Height);
    }

    void Release()
    {
        // Stopping first clears isScan_ before the camera is gone, as Update relies on.
        StopScanQrCode();
        if (lensfeed_ == null)
            return;
        // Another texture may have been put there since; only the one of this camera is taken off,
        // and that before it is disposed.
        if (cameraScanResult_ && cameraScanResult_!.Texture == lensfeed_.Texture)
            cameraScanResult_.Texture = null;
        lensfeed_.Dispose();
        lensfeed_ = null;
    }
}
