/*
 * Hands the photo picker's answer to a callback, if there is one.
 */
using VeltEngine.Platform;

sealed class PhotoPickerCallback(Action<string>? callback) : PlatformProxy("com.halvor.orvex.plugins.IPhotoPickerCallback")
{
    void onResult(string result) => callback?.Invoke(result);
}
