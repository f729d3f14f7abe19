using MemoryPack;

namespace VeltEngine;

/// <summary>A texture as bundles store it.</summary>
[MemoryPackable]
sealed partial class TextureData
{
    public int Width, Height, AnisoLevel = 1;
    /// <summary>More than 1 makes a volume; its slices follow one another.</summary>
    public int Slices = 1;
    /// <summary>Of pictures that are slices of an array; others have four bytes a texel.</summary>
    public GraphicsFormat ArrayFormat;
    /// <summary>The slices are the faces of a cube instead, each with its top row first and all its levels.</summary>
    public bool Cube;
    /// <summary>The texels are numbers, not colours.</summary>
    public bool Linear;
    public bool Mips;
    /// <summary>Code reads the texels.</summary>
    public bool Readable;
    public FilterMode Filter;
    public TextureWrap Wrap;
    /// <summary>Bottom row first, all levels. They follow the record and stay where they were read to.</summary>
    [MemoryPackIgnore]
    public Memory<byte> Texels;

    public static TextureData Read(byte[] content)
    {
        var data = new TextureData();
        var size = MemoryPackSerializer.Deserialize(content, ref data);
        data!.Texels = content.AsMemory(size);
        return data;
    }

    public byte[] Write() => [.. MemoryPackSerializer.Serialize(this), .. Texels.Span];
}
