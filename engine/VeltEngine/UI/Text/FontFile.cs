using System.Buffers.Binary;
using System.Runtime.InteropServices;
using static StbTrueTypeSharp.StbTrueType;

namespace VeltEngine;

/// <summary>Outlines and metrics of the first font in a TTF, OTF or TTC file. Lengths are parts of the font size.</summary>
internal sealed unsafe class FontFile : IDisposable
{
    /// <summary>Sizes of the list of tables: what comes first, and each entry.</summary>
    const int Header = 12, Entry = 16;

    readonly stbtt_fontinfo info = new();
    GCHandle pin;

    public FontFile(string name, byte[] bytes)
    {
        pin = GCHandle.Alloc(bytes, GCHandleType.Pinned);
        var data = (byte*)pin.AddrOfPinnedObject();
        var offset = bytes.Length < Header + Entry ? -1 : stbtt_GetFontOffsetForIndex(data, 0);
        if (!HasTables(bytes, offset) || stbtt_InitFont(info, data, offset) == 0)
        {
            pin.Free();
            throw new InvalidDataException($"{name} is not a readable font.");
        }
        UnitScale = stbtt_ScaleForMappingEmToPixels(info, 1);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        (Ascent, Descent, Gap) = (ascent * UnitScale, -descent * UnitScale, gap * UnitScale);
    }

    public float UnitScale { get; }
    /// <summary>Above the baseline.</summary>
    public float Ascent { get; }
    /// <summary>Below the baseline, counted positive.</summary>
    public float Descent { get; }
    public float Gap { get; }
    public stbtt_fontinfo Info => info;

    /// <summary>0 where the font lacks the character.</summary>
    public int GlyphOf(int character) => stbtt_FindGlyphIndex(info, character);

    public float AdvanceOf(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advance * UnitScale;
    }

    /// <summary>The reader follows the list of tables without looking where the file ends.</summary>
    static bool HasTables(ReadOnlySpan<byte> file, int offset)
    {
        if (offset < 0 || offset > file.Length - Header)
            return false;
        var list = file[(offset + Header)..];
        var tables = BinaryPrimitives.ReadUInt16BigEndian(file[(offset + 4)..]);
        if (list.Length < tables * Entry)
            return false;
        for (var i = 0; i < tables; i++)
        {
            var (start, length) = (BinaryPrimitives.ReadUInt32BigEndian(list[(i * Entry + 8)..]), BinaryPrimitives.ReadUInt32BigEndian(list[(i * Entry + 12)..]));
            if ((ulong)start + length > (ulong)file.Length)
                return false;
        }
        return true;
    }

    public void Dispose()
    {
        if (pin.IsAllocated)
            pin.Free();
    }
}
