/*
 * Writes the given files to a temporary folder, builds them into packages there, and moves the
 * packages to the persistent data folder, from where Index reads them. The engine runs from the
 * constructor until Dispose.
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
        // Dispose removes only the temporary folder, so packages of an earlier instance can still
        // lie here and would mix with the new ones.
        if (Directory.Exists(Resources))
            Directory.Delete(Resources, true);
        Directory.CreateDirectory(Path.Combine(Resources, "Patch"));
        // The build puts its output below the same folder it reads from.
        foreach (var file in Directory.GetFiles(Path.Combine(folder, "assets/container")))
            File.Move(file, Path.Combine(Resources, Path.GetFileName(file)));
    }

    public static string Resources => Path.Combine(Application.PersistentDataPath, "Resources") + "/";

    public static PackageIndex Index => PackageIndex.Read(File.ReadAllBytes(Resources + PackageIndex.FileName));

    public void Dispose()
    {
        EngineHost.Stop();
        Directory.Delete(folder, true);
    }
}
