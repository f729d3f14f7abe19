/*
 * Hands the answer to a permission request to an optional callback.
 */
using VeltEngine.Platform;

sealed class RequestPermissionCallback(Action<bool>? callback) : PlatformProxy("com.halvor.orvex.plugins.IRequestPermissionCallback")
{
    void onResult(bool result) => callback?.Invoke(result);
}
