namespace ZResource;

/// <summary>The begin of the package index.</summary>
/// <param name="Stamp">Every package of the build begins with it.</param>
readonly record struct PkgHeader(uint Stamp, int Count)
{
    const int UnusedSize = 20, DigestSize = 16;

    public static PkgHeader Read(BinaryReader reader)
    {
        reader.BaseStream.Seek(UnusedSize, SeekOrigin.Current);
        var header = new PkgHeader(reader.ReadUInt32(), reader.ReadInt16());
        reader.BaseStream.Seek(header.Count * DigestSize, SeekOrigin.Current);
        return header;
    }
}
