using Folder = System.Environment.SpecialFolder;

namespace VeltEngine.Platform.Desktop;

static class Environment
{
    /// <summary>The player's pictures, whatever is asked for: callers know no other folder.</summary>
    public static FilePath? getExternalStoragePublicDirectory(string kind) =>
        System.Environment.GetFolderPath(Folder.MyPictures, System.Environment.SpecialFolderOption.Create) is { Length: > 0 } path ? new(path) : null;

    public sealed class FilePath(string path)
    {
        public string getAbsolutePath() => path;
    }
}
