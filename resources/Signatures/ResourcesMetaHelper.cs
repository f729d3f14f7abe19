using System.Runtime.CompilerServices;
using System.Security.Cryptography;

namespace ZResource;

/// <summary>Reads the signed list of all resource files, "resources.meta3". Without a valid signature nothing in it counts.</summary>
public static partial class ResourcesMetaHelper
{
    const int SignatureLength = 256;
    const uint SupportedVersion = 3;

    /// <param name="meta">At its start.</param>
    public static bool VerifyResourceMeta(Stream meta)
    {
        Span<byte> signature = stackalloc byte[SignatureLength];
        if (meta.ReadAtLeast(signature, SignatureLength, false) < SignatureLength)
        {
            ZDebug.LogError("[ResourcesMetaHelper]VerifyResourceMeta - Invalid signature");
            return false;
        }
        using var key = SignatureHelper.ReadKey();
        if (key != null && key.VerifyHash(SHA256.HashData(meta), signature, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1))
            return true;
        ZDebug.LogError("[ResourcesMetaHelper]VerifyResourceMeta - Signature verify faield");
        return false;
    }

    /// <summary>The versions of the installed content.</summary>
    public static bool ReadResVersion(Stream meta, out string? baseVersion, out int baseBuildNumber, out string? patchVersion, out int patchBuildNumber)
    {
        (baseVersion, baseBuildNumber, patchVersion, patchBuildNumber) = (null, 0, null, 0);
        if (Open(meta) is not { } reader)
            return false;
        ReadSection(reader);
        (baseVersion, baseBuildNumber) = (reader.ReadString(), reader.ReadInt32());
        (patchVersion, patchBuildNumber) = (reader.ReadString(), reader.ReadInt32());
        Log($"BaseVersion:{baseVersion}");
        Log($"BaseBuildNumber:{baseBuildNumber}");
        Log($"PatchVersion:{patchVersion}");
        Log($"PatchBuildNumber:{patchBuildNumber}");
        return true;
    }

    /// <summary>The paths of all files, or null for a list that is not accepted.</summary>
    public static List<string>? GetResources(Stream meta) => ReadEntries(meta)?.ConvertAll(entry => entry.Path);

    /// <summary>All that the list says, or null for one that is not accepted.</summary>
    public static List<ResourceEntry>? GetEntries(Stream meta) => ReadEntries(meta);

    /// <summary>The digests of all files by path, or null for a list that is not accepted.</summary>
    public static Dictionary<string, byte[]>? GetDigests(Stream meta)
    {
        if (ReadEntries(meta) is not { } entries)
            return null;
        var digests = new Dictionary<string, byte[]>(entries.Count);
        foreach (var entry in entries)
            digests[entry.Path] = entry.Md5;
        return digests;
    }

    static List<ResourceEntry>? ReadEntries(Stream meta, [CallerMemberName] string caller = "")
    {
        if (Open(meta, caller) is not { } reader)
            return null;
        var length = ReadSection(reader, caller);
        meta.Seek(length - sizeof(uint), SeekOrigin.Current);
        ReadSection(reader, caller);
        var count = reader.ReadUInt32();
        Log($"File Count:{count}", caller);
        var entries = new List<ResourceEntry>();
        for (; count > 0; count--)
            entries.Add(ResourceEntry.Read(reader));
        return entries;
    }

    static BinaryReader? Open(Stream meta, [CallerMemberName] string caller = "")
    {
        if (!VerifyResourceMeta(meta))
            return null;
        meta.Position = SignatureLength;
        var reader = new BinaryReader(meta);
        var version = reader.ReadUInt32();
        Log($"File version:{version}", caller);
        Log($"Section count:{reader.ReadUInt32()}", caller);
        if (version == SupportedVersion)
            return reader;
        ZDebug.LogError("[ResourcesMetaHelper]VerifyResources - Meta file not support, ver:{0}", version);
        return null;
    }

    /// <summary>Gives the section's length, of which its type, read here, is a part.</summary>
    static uint ReadSection(BinaryReader reader, [CallerMemberName] string caller = "")
    {
        var length = reader.ReadUInt32();
        Log($"section length:{length} Type: {reader.ReadUInt32()}", caller);
        return length;
    }

    static void Log(string text, [CallerMemberName] string caller = "") => ZDebug.LogProduct($"[ResourcesMetaHelper]{caller} - {text}");
}
