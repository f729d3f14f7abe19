using System.Buffers;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>The folders that the client works in. All separators are "/".</summary>
public static class ZPath
{
    public const string PackagePath = "Packages/com.halvor.quilmet/";

    static readonly SearchValues<char> Forbidden = SearchValues.Create("/\\:*?\"<>|");

    static readonly WritableFolder resourcesPath_ = new(() => PersistentDataPath + "/Resources/");
    static readonly WritableFolder hotUpdatePath_ = new(() => GetResourcesPath() + "/Patch/");
    static readonly WritableFolder csharpUpdatePath_ = new(() => PersistentDataPath + "/CSharpPatch/");

    static readonly string dataPath = Standard(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
    static readonly string androidWwwSteamPath_ = "jar:file://" + dataPath + "!/assets/";
    static readonly string androidSteamPath_ = dataPath + "!assets/";
    static readonly string iosWwwSteamPath_ = "file://" + dataPath + "/Raw/";
    static readonly string iosSteamPath_ = dataPath + "/Raw/";
    static readonly string defaultSteamPath_ = Standard(Application.StreamingAssetsPath) + "/";
    static readonly string defaultWwwSteamPath_ = "file://" + defaultSteamPath_;

    /// <summary>The folder that holds the program's own.</summary>
    public static string ProjectPath { get; } = MakePathStandard(Path.GetDirectoryName(dataPath) ?? dataPath);

    /// <summary>Where everything is kept that outlives a run; without a separator at its end.</summary>
    public static string PersistentDataPath => Standard(Application.PersistentDataPath);

    public static string LogPath => PersistentDataPath + "/Logs";

    /// <summary>Downloaded resources.</summary>
    public static string GetResourcesPath() => resourcesPath_.Get();

    /// <summary>Patches of resources. The file system reads the doubled separator in it as one.</summary>
    public static string GetHotUpdatePath() => hotUpdatePath_.Get();

    /// <summary>Patched code packages.</summary>
    public static string GetCSharpUpdatePath() => csharpUpdatePath_.Get();

    /// <summary>The read-only data that came with the program, as each platform and kind of reader names it.</summary>
    public static string GetStreamingAssetsPath(bool forWWW = false, bool isAndroidNative = false, PlatformKind? platform = null) =>
        (platform ?? Application.Platform) switch
        {
            PlatformKind.Android when forWWW => androidWwwSteamPath_,
            PlatformKind.Android when isAndroidNative => "assets://",
            PlatformKind.Android => androidSteamPath_,
            PlatformKind.IPhone => forWWW ? iosWwwSteamPath_ : iosSteamPath_,
            _ => forWWW ? defaultWwwSteamPath_ : defaultSteamPath_,
        };

    public static string MakePathStandard(string path) => Standard(path.Trim());

    /// <summary>
    /// The full path of something below a folder, named by what comes from outside. Null when that is no plain relative path
    /// on every platform, or leads through a link.
    /// </summary>
    public static string? FindBelow(string folder, string path)
    {
        var found = Standard(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)));
        foreach (var name in Standard(path).Split('/'))
        {
            if (!IsPlainName(name))
                return null;
            found += "/" + name;
            if (new FileInfo(found).LinkTarget != null)
                return null;
        }
        return found;
    }

    /// <summary>Whether a file may be called so on every platform.</summary>
    public static bool IsPlainName(string name) =>
        name is not ("" or "." or "..") && !name.AsSpan().ContainsAny(Forbidden) && !name.AsSpan().ContainsAnyInRange('\0', '\x1F');

    static string Standard(string path) => path.Replace('\\', '/');

    /// <summary>A folder below the persistent one, made and named once; anew only when a host moved the persistent folder.</summary>
    sealed class WritableFolder(Func<string> compose)
    {
        sealed record Found(string Root, string Path);

        volatile Found? found;

        public string Get()
        {
            var root = Application.PersistentDataPath;
            if (found is { } known && ReferenceEquals(known.Root, root))
                return known.Path;
            lock (this)
            {
                if (found is { } other && ReferenceEquals(other.Root, root))
                    return other.Path;
                var path = compose();
                Directory.CreateDirectory(path);
                found = new(root, path);
                return path;
            }
        }
    }
}
