/*
 * Lists the addresses of a model's meshes and clips and turns the list into bytes and back, so
 * that ModelSource can have it kept between builds.
 */
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>What comes out of a model's file.</summary>
sealed record ModelParts((string Address, AssetKind Kind)[] Meshes, (string Address, float Length, bool IsLooping)[] Clips)
{
    /// <summary>
    /// Each list is its count and then its entries, an empty one just 0. Read has no marks to go
    /// by: order and widths have to match there, such as the kind's two bytes.
    /// </summary>
    public byte[] Write()
    {
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        into.Write(Meshes.Length);
        foreach (var (address, kind) in Meshes)
        {
            into.Write(address);
            into.Write((ushort)kind);
        }
        into.Write(Clips.Length);
        foreach (var (address, length, isLooping) in Clips)
        {
            into.Write(address);
            into.Write(length);
            into.Write(isLooping);
        }
        return bytes.ToArray();
    }

    /// <summary>
    /// Takes the fields in exactly the order in which Write puts them; the counts size the arrays
    /// before their entries are read.
    /// </summary>
    public static ModelParts Read(byte[] bytes)
    {
        using var from = new BinaryReader(new MemoryStream(bytes));
        var meshes = new (string, AssetKind)[from.ReadInt32()];
        for (var i = 0; i < meshes.Length; i++)
            meshes[i] = (from.ReadString(), (AssetKind)from.ReadUInt16());
        var clips = new (string, float, bool)[from.ReadInt32()];
        for (var i = 0; i < clips.Length; i++)
            clips[i] = (from.ReadString(), from.ReadSingle(), from.ReadBoolean());
        return new(meshes, clips);
    }
}
