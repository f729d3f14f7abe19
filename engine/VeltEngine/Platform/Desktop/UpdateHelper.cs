namespace VeltEngine.Platform.Desktop;

/// <summary>A desktop's program is no package that could be named.</summary>
static class UpdateHelper
{
    const string Unknown = "error";

    public static string GetApkAbsPath(object context) => Unknown;
    public static string GetObbAbsPath(object context) => Unknown;
    public static string getVersionCode(object context) => Unknown;
    public static string getBundleId(object context) => Unknown;
}
