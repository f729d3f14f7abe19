namespace ZResource;

/// <summary>One record of the tables in the package index.</summary>
readonly record struct PkgRecord(uint Name, ushort Package, int Offset, int Length)
{
    public const int Size = 15;

    public static PkgRecord Read(BinaryReader reader)
    {
        var name = reader.ReadUInt32();
        reader.ReadByte();
        return new(name, reader.ReadUInt16(), reader.ReadInt32(), reader.ReadInt32());
    }
}
