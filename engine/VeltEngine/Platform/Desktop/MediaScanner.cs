/*
 * Lets a request to scan files pass without effect; the listener gets no call.
 */
namespace VeltEngine.Platform.Desktop;

static class MediaScanner
{
    public static void scanFile(object activity, string[] paths, string[] types, object? listener) { }
}
