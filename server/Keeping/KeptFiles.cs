using System.Security.Cryptography;
using System.Text;

namespace VexorServer.Keeping;

/// <summary>What outlives the server. Without a folder nothing does.</summary>
public sealed class KeptFiles(string? folder)
{
    const int LongestName = 200;

    /// <summary>null when there is none</summary>
    public string? Folder { get; } = folder == null ? null : Path.GetFullPath(folder);

    /// <returns>null when nothing is kept under this name</returns>
    public byte[]? Read(string kind, string name) => PathOf(kind, name) is { } path && File.Exists(path) ? File.ReadAllBytes(path) : null;

    /// <summary>The file is there as a whole, or as it was before.</summary>
    /// <param name="kind">a folder</param>
    /// <param name="name">may come from players</param>
    public void Write(string kind, string name, ReadOnlySpan<byte> bytes)
    {
        if (PathOf(kind, name) is { } path)
            WriteWhole(path, bytes);
    }

    /// <param name="folder">made by the server, as the name</param>
    public void WriteFile(string folder, string name, ReadOnlySpan<byte> bytes)
    {
        if (Folder != null)
            WriteWhole(Path.Combine(Folder, folder, name), bytes);
    }

    static void WriteWhole(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".part"))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".part", path, overwrite: true);
    }

    public void Delete(string kind, string name)
    {
        if (PathOf(kind, name) is { } path)
            File.Delete(path);
    }

    string? PathOf(string kind, string name)
    {
        if (Folder == null)
            return null;
        var safe = Uri.EscapeDataString(name).Replace(".", "%2E");
        if (safe.Length is 0 or > LongestName)
            safe = "%" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(name)));
        return Path.Combine(Folder, kind, safe);
    }
}
