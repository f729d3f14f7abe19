/*
 * Answers every request to install with the code NotInstalled and leaves the path unread.
 */
namespace VeltEngine.Platform.Desktop;

static class Installer
{
    const int NotInstalled = 1;

    public static int installAPK(string path, object activity) => NotInstalled;
}
