using System.Buffers.Binary;
using VeltEngine;
using ZResource;

namespace Orvex;

/// <summary>A picture whose pixels are small numbers. Its sizes are checked once, so that no pixel lies outside the file.</summary>
sealed class PixelMap
{
    const int GridTrailer = 4, RectangleTrailer = 10, RectangleSize = 8;

    readonly int width, height, rectangles, sector, valuesPerByte;
    readonly byte[] bytes;
    LoadedText? file;

    PixelMap(LoadedText file, int sector, int valuesPerByte)
    {
        (this.file, bytes, this.sector, this.valuesPerByte) = (file, file.Bytes, sector, valuesPerByte);
        if (bytes.Length < RectangleTrailer)
            throw new InvalidDataException("The map has no size.");
        // A height of 0 says that only the rectangles are stored that hold anything.
        var isGrid = Field(2) != 0 || sector > 0;
        (width, height) = isGrid ? (Field(4), Field(2)) : (Field(6), Field(4));
        rectangles = isGrid ? -1 : BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(bytes.Length - RectangleTrailer));
        if (width == 0 || height == 0 || !isGrid && !HasRectangles() || isGrid && sector == 0 && (long)width * height > bytes.Length - GridTrailer || sector > 0 && width < sector)
            throw new InvalidDataException("The size of the map is not that of its file.");
    }

    public static PixelMap Whole(LoadedText file) => new(file, 0, 1);

    /// <param name="sectors">how many there are along each side of the whole map</param>
    public static PixelMap Sector(LoadedText file, int sectors, int valuesPerByte) => new(file, sectors, valuesPerByte);

    /// <param name="x">from 0 to 1 along the whole map, as is z</param>
    /// <param name="slice">of a sector that has several storeys</param>
    public bool TryRead(float x, float z, int slice, out int value)
    {
        int column = Math.Min((int)(width * x), width - 1), row = Math.Min((int)(height * z), height - 1);
        if (sector > 0)
            return TryReadSector(column, row, slice, out value);
        value = rectangles < 0 ? bytes[row * width + column] : ReadRectangles(column, height - row);
        return true;
    }

    public void Release() => ZResLoader.Instance.ReleaseAsset(ref file);

    bool TryReadSector(int column, int row, int slice, out int value)
    {
        var side = width / sector;
        var pixel = (slice * side + row % side) * side + column % side;
        value = -1;
        if (slice < 0 || pixel / valuesPerByte >= bytes.Length - GridTrailer)
            return false;
        var bits = 8 / valuesPerByte;
        value = bytes[pixel / valuesPerByte] >> 8 - bits * (pixel % valuesPerByte + 1) & (1 << bits) - 1;
        return true;
    }

    /// <param name="row">from the top, as in the picture that the rectangles were cut from</param>
    int ReadRectangles(int column, int row)
    {
        var start = 0;
        for (var i = 0; i < rectangles; i++)
        {
            var (left, top, right, bottom) = Rectangle(i);
            if (left < column && column < right && top < row && row < bottom)
                return bytes[start + (row - top) * (right - left) + column - left];
            start += (right - left) * (bottom - top);
        }
        return 0;
    }

    bool HasRectangles()
    {
        if (rectangles < 0)
            return false;
        long room = bytes.Length - RectangleTrailer - (long)RectangleSize * rectangles;
        for (var i = 0; i < rectangles && room >= 0; i++)
        {
            var (left, top, right, bottom) = Rectangle(i);
            room = right < left || bottom < top ? -1 : room - (long)(right - left) * (bottom - top);
        }
        return room >= 0;
    }

    (int Left, int Top, int Right, int Bottom) Rectangle(int i)
    {
        var fromEnd = RectangleTrailer + RectangleSize * (rectangles - i);
        return (Field(fromEnd), Field(fromEnd - 2), Field(fromEnd - 4), Field(fromEnd - 6));
    }

    int Field(int fromEnd) => BinaryPrimitives.ReadUInt16LittleEndian(bytes.AsSpan(bytes.Length - fromEnd));
}
