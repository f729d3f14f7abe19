/*
 * Tells an optional callback that the web dialog has closed.
 */
using VeltEngine.Platform;

sealed class WebDialogCallback(Action? callback) : PlatformProxy("com.halvor.webview.IWebDialogEventListener")
{
    void onClosed() => callback?.Invoke();
}
