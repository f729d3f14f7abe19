/*
 * Tests the QR scanner widget without a camera device. HeldPictures is both camera source and
 * feed, and hands over whatever picture the test has put into it. It is set as the static
 * DeviceCamera.Source before the scanner is initialised; the test then steps frames and checks
 * what was read and whether the camera is on.
 */
using Orvex;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;

namespace Screen.Tests.Widgets;

/// <summary>A camera that sees what the test holds before it.</summary>
public sealed class ScanTests : WidgetStage, IDisposable
{
    /// <summary>
    /// Taken when the test object is made, before a test replaces the static source, so that
    /// Dispose can put it back.
    /// </summary>
    readonly ICameraSource system = DeviceCamera.Source;

    /// <summary>
    /// Naming IDisposable again on the class makes a call through the interface land here and not
    /// in the base, which is then called by hand.
    /// </summary>
    public new void Dispose()
    {
        DeviceCamera.Source = system;
        base.Dispose();
    }

    /// <summary>A lone camera that faces the user shows him as a mirror would, so its picture is turned round.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, -1)]
    public void The_text_of_a_code_is_read_once(bool facesUser, float width)
    {
        var camera = new HeldPictures(facesUser ? [new("front", true)] : [new("front", true), new("back", false)]);
        DeviceCamera.Source = camera;
        var image = Make<ZRawImage>(canvas, "picture");
        var scanner = Make<ZQrCode>(canvas, "scanner", ("cameraScanResult_", image), ("scanInterval_", 0f));
        var read = new List<string>();
        scanner.AddValueEndChangeListener(null);
        ((ZVeltEvent<string>)FieldOf(typeof(ZQrCode), "onScanEnd_").GetValue(scanner)!).AddListener(read.Add);
        // A scanner that is played before InitLensfeed leaves the camera off.
        scanner.PlayScanQrCode();
        Assert.False(camera.IsOn);

        Assert.True(scanner.InitLensfeed(320, 240));
        scanner.PlayScanQrCode();
        // A blank picture of four bytes a pixel: five frames pass, nothing is read, and the camera
        // goes on looking.
        camera.Picture = new(64, 48, new byte[64 * 48 * 4]);
        Frames(5);
        Assert.Equal((true, 0, facesUser ? "front" : "back"), (camera.IsOn, read.Count, camera.Opened));

        camera.Picture = Code("1101,7,3");
        Until(() => read.Count > 0);
        // In these extra frames a second reading would show as a repeated text.
        Frames(5);
        Assert.Equal((false, "1101,7,3", width), (camera.IsOn, string.Join(' ', read), image.UvRect.Width));

        // A view that closes leaves no camera on.
        scanner.PlayScanQrCode();
        Assert.True(camera.IsOn);
        scanner.Scenode.SetActive(false);
        Assert.False(camera.IsOn);
    }

    [Fact]
    public void Without_a_camera_nothing_is_scanned()
    {
        DeviceCamera.Source = new HeldPictures([]);
        Assert.False(Make<ZQrCode>(canvas, "scanner").InitLensfeed(320, 240));
    }

    static CameraPicture Code(string text)
    {
        var pixels = QrCodeUtil.GenerateQrCode(text, 120, 120, 2)!;
        return new(120, 120, System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan()).ToArray());
    }

    sealed class HeldPictures(CameraDevice[] devices) : ICameraSource, ICameraFeed
    {
        public CameraPicture? Picture { get; set; }
        public bool IsOn { get; private set; }
        public string? Opened { get; private set; }
        public IReadOnlyList<CameraDevice> Devices => devices;
        public int RotationAngle => 0;
        public bool IsVerticallyMirrored => false;

        public ICameraFeed Open(string device, int width, int height)
        {
            (IsOn, Opened) = (true, device);
            return this;
        }

        public CameraPicture? Take() => Picture;

        public void Dispose() => IsOn = false;
    }
}
