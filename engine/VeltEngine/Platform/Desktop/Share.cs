namespace VeltEngine.Platform.Desktop;

static class Share
{
    /// <summary>Shows the folder with the picture.</summary>
    public static void shareInternalImage(object activity, string path) => Application.ShowFolder(Path.GetDirectoryName(path) ?? path);
}
