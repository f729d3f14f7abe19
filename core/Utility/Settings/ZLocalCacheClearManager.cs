using VeltEngine;

namespace Orvex.Utility;

/// <summary>Deletes what older versions of the client left behind, once for each version of the caches.</summary>
public static class ZLocalCacheClearManager
{
    const int VERSION = 2;
    const string VERSIONKEY = "LOCALCACHE";

    static readonly string[] directorys_ = ["localsave", "RenderPhoto", "OriginalPhoto", "ThumbnailPhoto", "snapshot", "db"];

    /// <summary>Goes before the local settings are read, which are among what is deleted.</summary>
    public static void CheckLocalCacheAndClear()
    {
        // Damaged settings don't tell how old the rest is.
        if (Preferences.GetInt(VERSIONKEY) == VERSION || !Preferences.IsLost(VERSIONKEY) && !DeleteDirectoryByPath(directorys_))
            return;
        Preferences.SetInt(VERSIONKEY, VERSION);
        // Lost in a crash, it would cost all settings at the next start.
        Preferences.Save();
    }

    /// <summary>Deletes folders inside the persistent one, and ends at the first that cannot be deleted.</summary>
    public static bool DeleteDirectoryByPath(params string?[] filePath)
    {
        try
        {
            foreach (var path in filePath)
                if (!string.IsNullOrEmpty(path))
                    ZDirectory.DeleteDirectorySafely(Inside(path));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            EngineConsole.LogError(e.ToString());
            return false;
        }
    }

    /// <summary>Scripts choose the path: it must lead below the persistent folder, and not over a link.</summary>
    static string Inside(string path)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Application.PersistentDataPath));
        var target = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Path.Combine(root, path)));
        if (!target.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new UnauthorizedAccessException($"{path} does not lie inside the persistent folder");
        for (var parent = Path.GetDirectoryName(target)!; parent.Length > root.Length; parent = Path.GetDirectoryName(parent)!)
            if (new DirectoryInfo(parent).LinkTarget != null)
                throw new UnauthorizedAccessException($"{path} leads over a link");
        return target;
    }
}
