using Halvor.Plugins;

namespace Orvex.SDK;

partial class ZDevices
{
    /// <summary>By number: the platform's name of the permission, and the key of the text that says what it is for.</summary>
    static readonly (string Name, string Label)[] permissions =
    [
        ("android.permission.WRITE_EXTERNAL_STORAGE", "PHOTO_LIB_ADD_USAGE_DESCRIPTION"),
        ("android.permission.READ_EXTERNAL_STORAGE", "PHOTO_LIB_USAGE_DESCRIPTION"),
        ("android.permission.CAMERA", "CAMERA_USAGE_DESCRIPTION"),
        ("android.permission.RECORD_AUDIO", "MICROPHONE_USAGE_DESCRIPTION"),
        ("android.permission.BLUETOOTH_CONNECT", "BLUETOOTH_USAGE_DESCRIPTION"),
    ];

    public static bool IsPermissionGranted(PlatformPermission permission) =>
        IsKnown(permission) && AndroidPlatform.IsPermissionGranted(permissions[(int)permission].Name);

    /// <summary>The answer to a permission that nobody knows is no, at once.</summary>
    public static void RequestPermission(PlatformPermission permission, Action<bool>? callback)
    {
        if (IsKnown(permission))
            AndroidPlatform.RequestPermission(permissions[(int)permission].Name, callback);
        else
            callback?.Invoke(false);
    }

    public static string GetPermissionLabel(PlatformPermission permission) =>
        IsKnown(permission) ? Language.GetText(permissions[(int)permission].Label) : "";

    public static void OpenPhotoPicker(Action<string>? callback) => AndroidPlatform.OpenPhotoPicker(callback);

    static bool IsKnown(PlatformPermission permission) => (uint)permission < (uint)permissions.Length;
}
