using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Google.Protobuf;

namespace VexorServer.Keeping;

/// <summary>What outlives the server. Without a folder nothing does.</summary>
public sealed class KeptFiles(string? folder)
{
    const int LongestName = 200, LongestBeginning = 100;
    const string Arriving = ".part", Before = ".before", Damaged = ".damaged";

    readonly Lock turn = new();
    Task last = Task.CompletedTask;
    bool hasFailed;

    /// <summary>null when there is none</summary>
    public string? Folder { get; } = folder == null ? null : Path.GetFullPath(folder);

    /// <returns>null when nothing is kept under this name</returns>
    public byte[]? Read(string kind, string name) => PathOf(kind, name) is { } path ? BytesOf(path) : null;

    public bool Has(string kind, string name) => PathOf(kind, name) is { } path && (File.Exists(path) || File.Exists(path + Before));

    /// <summary>The newest version that is whole. One that is damaged is put aside, one that can't be read just now stays and throws.</summary>
    /// <param name="read">throws if it is</param>
    /// <returns>null when there is none</returns>
    public T? Read<T>(string kind, string name, Func<byte[], T> read) where T : class
    {
        if (PathOf(kind, name) is { } path)
            foreach (var version in (string[])[path, path + Before])
                try
                {
                    if (BytesOf(version) is { } bytes)
                        return read(bytes);
                }
                catch (Exception e) when (e is JsonException or InvalidProtocolBufferException or InvalidDataException)
                {
                    PutAside(version, e);
                }
        return null;
    }

    /// <summary>The file is there as a whole, or as it was before.</summary>
    /// <param name="kind">a folder</param>
    /// <param name="name">may come from players</param>
    public void Write(string kind, string name, ReadOnlySpan<byte> bytes)
    {
        if (PathOf(kind, name) is not { } path)
            return;
        WritePart(path, bytes);
        if (File.Exists(path))
            File.Replace(path + Arriving, path, path + Before);
        else
            File.Move(path + Arriving, path);
    }

    /// <param name="folder">made by the server, as the name</param>
    public void WriteFile(string folder, string name, ReadOnlySpan<byte> bytes)
    {
        if (Folder == null)
            return;
        var path = Path.Combine(Folder, folder, name);
        WritePart(path, bytes);
        File.Move(path + Arriving, path, overwrite: true);
    }

    /// <summary>Writes beside the world's steps, one after the other.</summary>
    /// <returns>false when the disk does not take it, which is told once</returns>
    public Task<bool> Soon(Action write)
    {
        if (Folder == null)
            return Task.FromResult(true);
        lock (turn)
        {
            var next = last.ContinueWith(_ => Try(write), TaskScheduler.Default);
            last = next;
            return next;
        }
    }

    /// <summary>Waits for all that is still to be written.</summary>
    public void Finish() => last.Wait();

    /// <summary>In every version, with all whose names have it as their first line.</summary>
    public void Delete(string kind, string name)
    {
        if (PathOf(kind, name) is not { } path || !Directory.Exists(Path.GetDirectoryName(path)))
            return;
        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(path)!))
            if (file == path || file.StartsWith(path + ".", StringComparison.Ordinal) || file.StartsWith(path + Escape("\n"), StringComparison.Ordinal))
                File.Delete(file);
    }

    /// <returns>null only where there is no file: what can't be read would seem to be new</returns>
    static byte[]? BytesOf(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    static void WritePart(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path + Arriving);
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    static void PutAside(string path, Exception why)
    {
        Console.Error.WriteLine($"{path} is damaged and lies beside now, as {Damaged[1..]}: {why.Message}");
        try
        {
            File.Move(path, path + Damaged, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(e.Message);
        }
    }

    bool Try(Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception e)
        {
            if (!hasFailed)
                Console.Error.WriteLine($"Nothing can be kept in {Folder}: {e.Message}");
            hasFailed = true;
            return false;
        }
    }

    static string Escape(string name) => Uri.EscapeDataString(name).Replace(".", "%2E");

    string? PathOf(string kind, string name)
    {
        if (Folder == null)
            return null;
        var safe = Escape(name);
        if (safe.Length is 0 or > LongestName)
            safe = $"{safe[..Math.Min(safe.Length, LongestBeginning)]}%{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(name)))}";
        return Path.Combine(Folder, kind, safe);
    }
}
