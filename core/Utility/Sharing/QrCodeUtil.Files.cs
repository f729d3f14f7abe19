/*
 * Reads a QR code from a picture file that the player picks on the desktop. OpenQrCodeFile starts
 * the task without waiting for it, and the task waits for the picker, loads the file into a
 * texture and gives its pixels to ScanQrCode. The result goes to callBack as a number from
 * QrCodeErrorCode, with the text of the code or an empty string.
 */
using DAraz;
using VeltEngine;
using VeltEngine.Platform.Desktop;

namespace Orvex;

partial class QrCodeUtil
{
    /// <summary>Lets the player choose a picture of a code. Without a choice, nothing is called.</summary>
    public static void OpenQrCodeFile(string path, string title, string filter, Action<int, string>? callBack) =>
        windows_openQrCodeFiler(path, title, filter, callBack).Forget();

    internal static async VeltTask windows_openQrCodeFiler(string path, string title, string filter, Action<int, string>? callBack)
    {
        if (path == "")
        {
            ZDebug.LogError("windows_openQrCodeFiler Path is null");
            callBack?.Invoke((int)QrCodeErrorCode.PathNull, "");
            return;
        }
        try
        {
            var picked = new VeltTaskSource<string?>();
            FilePicker.PickFile(path, title, filter, chosen => picked.TrySetResult(chosen));
            // Null means that the player chose nothing and ends quietly, while an empty path is
            // reported below as a failure.
            if (await picked.Task is not { } chosen)
                return;
            await VeltTask.Delay(10);
            if (chosen == "")
            {
                ZDebug.LogError("openWindowFaceShareFiler ResultPath is null");
                callBack?.Invoke((int)QrCodeErrorCode.OpenFileFail, "");
                return;
            }
            // A missing file, a picture that cannot be loaded and one without a code all give
            // null, and so the same ScanQrFail.
            var text = Scan(chosen);
            callBack?.Invoke((int)(text == null ? QrCodeErrorCode.ScanQrFail : QrCodeErrorCode.Success), text ?? "");
        }
        catch (Exception e)
        {
            // Exceptions from the steps above, callBack's own included, end here in the log, since
            // nobody awaits the task.
            ZDebug.LogError("windows_openQrCodeFiler error Message:" + e.Message);
        }
    }

    static string? Scan(string file)
    {
        if (!File.Exists(file))
            return null;
        // The size is only a start; width and height are read after the picture has been loaded.
        var picture = new Texture2D(1, 1, TextureFormat.RGBA32, false);
        try
        {
            return ImageCodec.Load(picture, File.ReadAllBytes(file)) ? ScanQrCode(picture.GetPixels<Color32>().ToArray(), picture.Width, picture.Height) : null;
        }
        finally
        {
            // Textures belong to the engine and must be destroyed by hand, also when loading or
            // scanning throws.
            VeltObject.Destroy(picture);
        }
    }
}
