using VeltEngine;

namespace Orvex.Utility;

/// <summary>Work on whole folders. What ends in Safely takes a missing folder for an empty one.</summary>
public static class ZDirectory
{
    /// <summary>Copies the files that match a pattern, all without one, and that the condition accepts.</summary>
    public static void DirectoryCopy(string from, string to, bool copySubDirs, IReadOnlyList<string>? partterns = null, Func<FileInfo, bool>? condition = null, bool overrideFile = false)
    {
        var source = new DirectoryInfo(from);
        if (!source.Exists)
            throw new DirectoryNotFoundException("Source directory does not exist or could not be found: " + from);
        // Listed first: the copy may lie inside the folder that is copied.
        var folders = copySubDirs ? source.GetDirectories() : [];
        Directory.CreateDirectory(to);
        foreach (var pattern in partterns ?? ["*"])
            foreach (var file in source.GetFiles(pattern))
                if (condition == null || condition(file))
                    file.CopyTo(Path.Combine(to, file.Name), overrideFile);
        foreach (var folder in folders)
            DirectoryCopy(folder.FullName, Path.Combine(to, folder.Name), true, partterns, condition, overrideFile);
    }

    /// <summary>Moves files to the same places below another folder, over those that lie there.</summary>
    public static void MoveTo(string from, string to, bool subDirs, IReadOnlyList<string>? partterns = null, Func<FileInfo, bool>? condition = null)
    {
        if (!Directory.Exists(from))
        {
            EngineConsole.LogError("directory " + from + " not exist");
            return;
        }
        from = Path.GetFullPath(ZPath.MakePathStandard(from));
        to = Path.GetFullPath(ZPath.MakePathStandard(to));
        if (Path.GetRelativePath(from, to) == ".")
            return;
        foreach (var pattern in partterns ?? ["*"])
            foreach (var file in new DirectoryInfo(from).GetFiles(pattern, subDirs ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly))
            {
                if (condition != null && !condition(file))
                    continue;
                var target = Combine(to, Path.GetRelativePath(from, file.FullName));
                MakeDirectoryExist(Path.GetDirectoryName(target)!);
                if (File.Exists(target))
                    EngineConsole.LogError("MoveTo func but file exist! stdFile:" + ZPath.MakePathStandard(file.FullName) + " toFile:" + target);
                file.MoveTo(target, true);
            }
    }

    public static void MakeDirectoryExist(string path) => Directory.CreateDirectory(path);

    public static FileInfo? GetFile(DirectoryInfo dir, string fileName, SearchOption option = SearchOption.TopDirectoryOnly) =>
        dir.EnumerateFiles(fileName, option).FirstOrDefault();

    public static bool ContainsFile(DirectoryInfo dir, string fileName, SearchOption option = SearchOption.TopDirectoryOnly) =>
        GetFile(dir, fileName, option) != null;

    public static DirectoryInfo? GetDirectory(DirectoryInfo dir, string dirName, SearchOption option = SearchOption.TopDirectoryOnly) =>
        dir.EnumerateDirectories(dirName, option).FirstOrDefault();

    public static bool ContainsDirectory(DirectoryInfo dir, string dirName, SearchOption option = SearchOption.TopDirectoryOnly) =>
        GetDirectory(dir, dirName, option) != null;

    public static FileInfo[] GetFilesSafely(string path, string searchPattern = "*", SearchOption searchOption = SearchOption.AllDirectories) =>
        Directory.Exists(path) ? new DirectoryInfo(path).GetFiles(searchPattern, searchOption) : [];

    public static string[] GetFilePathsSafely(string path, string searchPattern = "*", SearchOption searchOption = SearchOption.AllDirectories) =>
        Directory.Exists(path) ? Directory.GetFiles(path, searchPattern, searchOption) : [];

    /// <summary>Whether no file lies anywhere below the folder.</summary>
    public static bool IsDirectoryEmpty(string path) =>
        !Directory.Exists(path) || !Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Any();

    public static void DeleteDirectorySafely(string path)
    {
        if (Directory.Exists(path))
            Directory.Delete(path, true);
    }

    /// <summary>Deletes all files below the folder; the folders stay.</summary>
    public static void ClearDirectorySafely(string path)
    {
        foreach (var file in GetFilePathsSafely(path))
            File.Delete(file);
    }

    public static string Combine(params string[] paths) => ZPath.MakePathStandard(Path.Combine(paths));

    public static string GetPathParentFolder(string? path) =>
        string.IsNullOrEmpty(path) ? "" : Path.GetDirectoryName(path) ?? "";
}
