using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using VeltEngine;

namespace VeltContent.Store;

/// <summary>
/// Keeps what took long to make in files named after all that it was made from. Any number of builds may use a folder at once.
/// </summary>
/// <param name="folder">null keeps nothing</param>
sealed class ContentStore(string? folder)
{
    static readonly TimeSpan longestUnused = TimeSpan.FromDays(14), pause = TimeSpan.FromDays(1);

    /// <summary>What another builder makes of the same files may differ.</summary>
    public static readonly string Builder = typeof(ContentStore).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(entry => entry.Key == "Sources").Value!;

    readonly ConcurrentDictionary<string, string> hashes = new();

    /// <param name="origin">tells all that the result depends on, files by their hashes</param>
    public byte[] Keep(string origin, Func<byte[]> make)
    {
        if (folder == null)
            return make();
        var name = Hash128.Compute(Encoding.UTF8.GetBytes($"{Builder} {origin}")).ToString();
        var file = Path.Combine(folder, name[..2], name);
        try
        {
            var kept = File.ReadAllBytes(file);
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > pause)
                File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
            return kept;
        }
        catch (IOException)
        {
            var made = make();
            WholeFile.Write(file, made);
            return made;
        }
    }

    /// <summary>Of what is in the file.</summary>
    public string HashOf(string file) => hashes.GetOrAdd(Path.GetFullPath(file), static path => Hash128.Compute(File.ReadAllBytes(path)).ToString());

    /// <summary>Forgets what nobody has asked for in a long time.</summary>
    public void Clean()
    {
        if (folder == null)
            return;
        var mark = Path.Combine(folder, "cleaned");
        if (DateTime.UtcNow - File.GetLastWriteTimeUtc(mark) < pause)
            return;
        WholeFile.Write(mark, []);
        foreach (var file in new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories))
            if (DateTime.UtcNow - file.LastWriteTimeUtc > longestUnused)
                file.Delete();
    }
}
