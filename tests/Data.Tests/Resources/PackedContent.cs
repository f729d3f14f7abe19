/*
 * Writes the given files to a temporary folder, runs the content build there and moves the
 * resulting packages to the Resources folder under the persistent data path. It also starts the
 * engine and stops it again in Dispose. The Resources folder is one for all instances, so only one
 * may be in use at a time.
 */
using VeltContent;
using VeltEngine;
using VeltEngine.Files;

namespace Data.Tests;

/// <summary>A small content tree, built into packages that lie where downloaded ones do.</summary>
sealed class PackedContent : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public PackedContent(params (string Path, byte[] Bytes)[] files)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        foreach (var (path, bytes) in files)
        {
            var file = Path.Combine(folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, bytes);
        }
        new ContentBuild(folder, folder).Run();
        // Packages left by an earlier test would otherwise mix with the new ones, because Dispose
        // removes only the temporary folder.
        if (Directory.Exists(Resources))
            Directory.Delete(Resources, true);
        Directory.CreateDirectory(Path.Combine(Resources, "Patch"));
        foreach (var file in Directory.GetFiles(Path.Combine(folder, "assets/container")))
            File.Move(file, Path.Combine(Resources, Path.GetFileName(file)));
    }

    public static string Resources => Path.Combine(Application.PersistentDataPath, "Resources") + "/";

    /// <summary>
    /// Read from disk on each access, so it needs a finished build.
    /// </summary>
    public static PackageIndex Index => PackageIndex.Read(File.ReadAllBytes(Resources + PackageIndex.FileName));

    /// <summary>A file or folder of the repository.</summary>
    public static string PathOfProgram(string path)
    {
        var root = AppContext.BaseDirectory;
        // Climbs from the output folder to the one holding the solution file. If there is none,
        // the root's parent is null and Path.Combine throws.
        while (!File.Exists(Path.Combine(root, "Vexor.slnx")))
            root = Path.GetDirectoryName(root)!;
        return Path.Combine(root, path);
    }

    public static byte[] FileOfProgram(string path) => File.ReadAllBytes(PathOfProgram(path));

    /// <summary>Puts other bytes in place of a file that may be open.</summary>
    public static void Replace(string file, Func<byte[], byte[]> change)
    {
        var bytes = change(File.ReadAllBytes(Resources + file));
        // Deleting first makes the write create a new file instead of truncating the one a reader
        // may hold.
        File.Delete(Resources + file);
        File.WriteAllBytes(Resources + file, bytes);
    }

    public void Dispose()
    {
        EngineHost.Stop();
        Directory.Delete(folder, true);
    }
}
