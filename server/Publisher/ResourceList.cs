using System.Security.Cryptography;

namespace VexorServer.Publisher;

/// <summary>Writes the signed list of an update's files as clients read it.</summary>
static class ResourceList
{
    const int Format = 3, MostSamples = 32, Unread = 43;

    /// <param name="program">The version of the program that the files are made for.</param>
    public static byte[] Write(string program, int build, string version, IReadOnlyDictionary<string, byte[]> files, RSA key)
    {
        using var list = new MemoryStream();
        using var writer = new BinaryWriter(list);
        writer.Write(Format);
        writer.Write(2);
        using var versions = new MemoryStream();
        using (var section = new BinaryWriter(versions))
        {
            section.Write(program);
            section.Write(build);
            section.Write(version);
            section.Write(build);
        }
        var first = versions.ToArray();
        writer.Write(first.Length + sizeof(int));
        writer.Write(1);
        writer.Write(first);
        // Nobody reads the length of the last section.
        writer.Write(0);
        writer.Write(2);
        writer.Write(files.Count);
        foreach (var (path, content) in files)
        {
            writer.Write(path);
            writer.Write(content.Length);
            writer.Write(false);
            writer.Write(MD5.HashData(content));
            writer.Write(MD5.HashData(Sample(content)));
            writer.Write(new byte[Unread]);
        }
        return [.. key.SignData(list.ToArray(), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1), .. list.ToArray()];
    }

    /// <summary>The bytes at 0, 1, 3, 7, 15 and so on, which clients look at when they are in a hurry.</summary>
    static byte[] Sample(byte[] content)
    {
        var sample = new List<byte>();
        for (var at = 0L; at < content.Length && sample.Count < MostSamples; at = 2 * at + 1)
            sample.Add(content[at]);
        return [.. sample];
    }
}
