using System.Text;
using DAraz;

namespace Orvex.Utility.Localization;

/// <summary>Texts by id from a file of single records, in which a later one replaces an earlier one.</summary>
public sealed class LocalizationStringPool
{
    readonly Dictionary<int, string> currLanguageStringPool_ = [];

    /// <summary>A file that is missing or breaks off is logged; what could be read stands.</summary>
    public LocalizationStringPool(string fileName)
    {
        using var file = GameFiles.ReadStream(fileName);
        if (file == null)
        {
            ZDebug.LogError("read stream error,Path:" + fileName);
            return;
        }
        try
        {
            Read(file);
        }
        catch (EndOfStreamException e)
        {
            ZDebug.LogError(e, "{0}: {1}", fileName, e.Message);
        }
    }

    public string Get(int id) => currLanguageStringPool_.GetValueOrDefault(id, "");

    void Read(Stream file)
    {
        using var reader = new BinaryReader(file);
        currLanguageStringPool_.EnsureCapacity((int)Math.Clamp(reader.ReadInt32(), 0, file.Length / 6));
        Span<byte> buffer = stackalloc byte[ushort.MaxValue];
        while (file.Position < file.Length)
        {
            var id = reader.ReadInt32();
            var text = buffer[..reader.ReadUInt16()];
            file.ReadExactly(text);
            currLanguageStringPool_[id] = string.Intern(Encoding.UTF8.GetString(text));
        }
    }
}
