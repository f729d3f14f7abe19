namespace ZResource;

/// <summary>What the resource list tells about one file.</summary>
public readonly record struct ResourceEntry(string Path, uint Size, bool Force, byte[] Md5, byte[] SampleMd5)
{
    // Each entry has more than the client reads.
    const int Unread = 43, Digest = 16;

    internal static ResourceEntry Read(BinaryReader reader)
    {
        var entry = new ResourceEntry(reader.ReadString(), reader.ReadUInt32(), reader.ReadByte() != 0, reader.ReadBytes(Digest), reader.ReadBytes(Digest));
        reader.BaseStream.Seek(Unread, SeekOrigin.Current);
        return entry;
    }
}
