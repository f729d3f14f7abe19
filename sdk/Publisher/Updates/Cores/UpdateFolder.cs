using System.Security.Cryptography;
using Orvex.Utility;
using VeltEngine.Files;
using ZResource;

namespace Halvor.Plugins.Updates;

/// <summary>
/// A folder of the player's with files of a signed list. They arrive in another one, in parts that outlive the program, and are
/// moved to their place when they are whole.
/// </summary>
sealed class UpdateFolder(string folder, string arriving, UpdateSource source, Traffic traffic, int mostParts, long smallestPart)
{
    /// <param name="isThorough">Reads every byte.</param>
    public bool Has(ResourceEntry file, bool isThorough) =>
        ZPath.FindBelow(folder, file.Path) is { } path && new FileInfo(path) is { Exists: true } there && there.Length == file.Size
        && ResourcesMetaHelper.VerifyFile(path, file.Md5, file.SampleMd5, file.Size, isThorough || file.Force);

    /// <summary>Bytes that have arrived so far.</summary>
    public long ArrivedOf(ResourceEntry file) => Parts(file).Sum(part => new FileInfo(part.Path) is { Exists: true } there ? Math.Min(there.Length, part.To - part.From) : 0);

    /// <summary>Ends when the whole file has arrived as the publisher signed it.</summary>
    /// <param name="arrived">Hears of every byte, also of those that were there.</param>
    /// <returns>Where it waits for <see cref="Place"/>.</returns>
    public async Task<string> Bring(ResourceEntry file, Action<long> arrived, CancellationToken stop)
    {
        Directory.CreateDirectory(arriving);
        var parts = Parts(file).ToArray();
        await Task.WhenAll(parts.Select(part => Bring(file.Path, part, arrived, stop)));
        var whole = parts[0].Path;
        using (var content = new FileStream(whole, FileMode.Open, FileAccess.ReadWrite, FileShare.None, 1))
        {
            content.Seek(0, SeekOrigin.End);
            foreach (var part in parts.AsSpan(1))
            {
                using var next = File.OpenRead(part.Path);
                next.CopyTo(content);
            }
            content.Position = 0;
            if (MD5.HashData(content).AsSpan().SequenceEqual(file.Md5))
                return whole;
        }
        Forget(parts);
        arrived(-file.Size);
        throw UpdateFault.Unsigned(file.Path);
    }

    public void Place(ResourceEntry file, string whole)
    {
        var path = ZPath.FindBelow(folder, file.Path) ?? throw UpdateFault.Unsigned(file.Path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.Move(whole, path, true);
        Forget(Parts(file));
    }

    public void Place(SignedList list)
    {
        Directory.CreateDirectory(folder);
        Directory.CreateDirectory(arriving);
        var beside = Path.Combine(arriving, SignedList.Name);
        File.WriteAllBytes(beside, list.Bytes);
        File.Move(beside, Path.Combine(folder, SignedList.Name), true);
    }

    /// <summary>Removes parts of files that the list does not have any more.</summary>
    public void Clean(SignedList list)
    {
        if (!Directory.Exists(arriving))
            return;
        var wanted = list.Files.SelectMany(Parts).Select(part => Path.GetFileName(part.Path)).ToHashSet();
        foreach (var file in Directory.GetFiles(arriving))
            if (!wanted.Contains(Path.GetFileName(file)))
                File.Delete(file);
    }

    async Task Bring(string path, (string Path, long From, long To) part, Action<long> arrived, CancellationToken stop)
    {
        using var file = new FileStream(part.Path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.Read, 0);
        // The first one is longer when the program ended while the others were joined to it.
        if (file.Length > part.To - part.From)
            file.SetLength(part.To - part.From);
        arrived(file.Length);
        file.Seek(0, SeekOrigin.End);
        if (file.Length < part.To - part.From)
            await source.Read(path, part.From + file.Length, part.To, block =>
            {
                Write(file, block.Span);
                arrived(block.Length);
                return traffic.Add(block.Length, stop);
            }, stop);
    }

    // A full disk is no fault of the line.
    static void Write(FileStream file, ReadOnlySpan<byte> bytes)
    {
        try
        {
            file.Write(bytes);
        }
        catch (IOException e)
        {
            throw new UpdateFault(UpdateFault.CodeOf(e), e.Message, e);
        }
    }

    /// <summary>Named by the content, so that a newer file does not go on with an older one.</summary>
    IEnumerable<(string Path, long From, long To)> Parts(ResourceEntry file)
    {
        var name = Path.Combine(arriving, $"{NameHash.Of(file.Path)}-{Convert.ToHexStringLower(file.Md5)}");
        var count = (int)Math.Clamp(file.Size / smallestPart, 1, mostParts);
        for (var i = 0; i < count; i++)
            yield return ($"{name}.{i}", file.Size * (long)i / count, file.Size * (long)(i + 1) / count);
    }

    static void Forget(IEnumerable<(string Path, long From, long To)> parts)
    {
        foreach (var part in parts)
            File.Delete(part.Path);
    }
}
