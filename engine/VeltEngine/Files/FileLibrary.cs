using System.Collections.Concurrent;

namespace VeltEngine.Files;

/// <summary>
/// Finds and reads the files of the packages, of development folders and of hot updates.
/// Setting up belongs to the main thread; reads may come from any.
/// </summary>
public static partial class FileLibrary
{
    const string Container = "assets://container/", Packages = "pkg://";

    static readonly ConcurrentDictionary<uint, bool> hotUpdates = new();
    static readonly List<string> packageFolders = [];
    static string[][] searchFolders = [[], [], [], []];
    static string[] mapping = [];
    static string patchFolder = "";
    static byte[]? indexBytes;
    static PackageIndex? index;
    static MountedPackages? packages;
    static Action<string>? log;

    public static bool Init() => true;

    public static void UnInit()
    {
        packages?.Dispose();
        packages = null;
        index = null;
        indexBytes = null;
        mapping = [];
        packageFolders.Clear();
        searchFolders = [[], [], [], []];
    }

    /// <summary>Gets a line for every file that is damaged. Without it they go to the console.</summary>
    public static void SetLogCallback(Action<string>? log) => FileLibrary.log = log;

    /// <param name="patchFolder">Holds the files of hot updates, each under its name's decimal hash.</param>
    public static void SetupPlayMode(int mode, bool runtime, string patchFolder) => FileLibrary.patchFolder = patchFolder;

    /// <summary>Reads the package index of a folder.</summary>
    public static bool SetupPkg(string folder)
    {
        var path = Path.Combine(RealPath(folder), PackageIndex.FileName);
        try
        {
            var bytes = File.ReadAllBytes(path);
            index = PackageIndex.Read(bytes);
            indexBytes = bytes;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log(e is InvalidDataException ? $"{path} is damaged: {e.Message}" : $"{path} cannot be read: {e.Message}");
            return false;
        }
    }

    public static bool AddPkgPath(string folder)
    {
        folder = RealPath(folder);
        if (!packageFolders.Contains(folder))
            packageFolders.Add(folder);
        return true;
    }

    /// <summary>Every package is taken from the first folder that has it.</summary>
    public static bool GeneratePkgMapping()
    {
        mapping = new string[index?.Digests.Count ?? 0];
        for (var i = 0; i < mapping.Length; i++)
        {
            var name = PackageIndex.PackageName(i);
            mapping[i] = packageFolders.Select(folder => Path.Combine(folder, name)).FirstOrDefault(File.Exists) ?? "";
        }
        return index != null;
    }

    /// <summary>Opens the packages. False when one is missing or damaged; what the others hold can be read all the same.</summary>
    public static bool InitPkg()
    {
        if (index == null)
            return false;
        var opened = new MountedPackages(index, package => package < mapping.Length && mapping[package] != "" ? mapping[package] : null, Log);
        Interlocked.Exchange(ref packages, opened)?.Dispose();
        return opened.IsComplete;
    }

    /// <summary>Real folders are searched in the order they were added, before the packages.</summary>
    public static void AddSearchPath(byte type, string path)
    {
        if (path != Packages && type < searchFolders.Length)
            searchFolders[type] = [.. searchFolders[type], RealPath(path)];
    }

    /// <summary>From now on the data or script file with this name's hash comes from the patch folder.</summary>
    public static void AddHotUpdateFile(uint hash) => hotUpdates[hash] = true;

    public static void ClearHotUpdateFiles() => hotUpdates.Clear();

    static string RealPath(string path) =>
        path.StartsWith(Container, StringComparison.Ordinal) ? Path.Combine(Application.StreamingAssetsPath, "container", path[Container.Length..]) : path;

    static void Log(string message)
    {
        if (log is { } write)
            write(message);
        else
            EngineConsole.LogError(message);
    }
}
