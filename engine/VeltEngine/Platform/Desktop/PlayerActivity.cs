/*
 * Names the Logs folder under the persistent data path, without creating it.
 */
namespace VeltEngine.Platform.Desktop;

static class PlayerActivity
{
    public static string getLogPath() => Path.Combine(Application.PersistentDataPath, "Logs");
}
