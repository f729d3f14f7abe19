/*
 * Packs a list of numbers into a short text and back. Encoding writes the count and the values as
 * bytes, compresses them and makes Base64 of the result; decoding takes the same steps in reverse,
 * with limits on count and length. The types are not part of the text, so both sides need the same
 * type list in the same order, or the values come out wrong.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Orvex.Util;

/// <summary>
/// Settings as a text that players pass on: a count and the values, each as wide as its type, packed and in Base64. What
/// comes in is another player's text, so nothing in it is believed.
/// </summary>
public static partial class ZShareCodeUtils
{
    /// <summary>
    /// Room for the count and 4096 values of 4 bytes, the widest type: 4 * 4097 = 16388 bytes.
    /// </summary>
    const int MaxValues = 4096, MaxRecord = sizeof(int) * (MaxValues + 1);

    /// <summary>Empty when the lists do not fit each other.</summary>
    public static string EncodeContnent(List<long> valueList, List<int> valueTypeList) =>
        valueList.Count != valueTypeList.Count || valueList.Count > MaxValues ? "" : Convert.ToBase64String(compressWithGZip(convertArrayToBinary(valueList, valueTypeList)));

    /// <summary>A single 0 for any text that is no code.</summary>
    public static List<long> DecodeContent(string? base64String, List<int> valueTypeList)
    {
        // Bad Base64 gives a FormatException, bad compression or a bad record an
        // InvalidDataException. A real code may also hold a single 0, so the result alone does not
        // prove a failure.
        try
        {
            if (base64String != null && valueTypeList.Count > 0)
                return convertBinaryToArray(decompressWithGZip(Convert.FromBase64String(base64String)), valueTypeList);
        }
        catch (Exception e) when (e is FormatException or InvalidDataException)
        {
        }
        return [0];
    }

    internal static byte[] convertArrayToBinary(List<long> array, List<int> valueTypeList)
    {
        // An Int32, a Short and a Byte take 4 + 4 + 2 + 1 = 11 bytes with the count.
        var record = new byte[sizeof(int) + valueTypeList.Take(array.Count).Sum(WidthOf)];
        BinaryPrimitives.WriteInt32LittleEndian(record, array.Count);
        Span<byte> rest = record.AsSpan(sizeof(int)), value = stackalloc byte[sizeof(long)];
        for (var i = 0; i < Math.Min(array.Count, valueTypeList.Count); i++)
        {
            var width = WidthOf(valueTypeList[i]);
            BinaryPrimitives.WriteInt64LittleEndian(value, array[i]);
            // The low bytes come first, so cutting to the width keeps the low part: 300 stored as
            // a Byte becomes 44. A type of width 0 writes nothing.
            value[..width].CopyTo(rest);
            rest = rest[width..];
        }
        return record;
    }

    internal static List<long> convertBinaryToArray(ReadOnlySpan<byte> bytes, List<int> valueTypeList)
    {
        // As uint a negative count becomes a huge one and fails the same test. This has to come
        // before the list is made, whose size the count decides.
        if (!BinaryPrimitives.TryReadInt32LittleEndian(bytes, out var count) || (uint)count > MaxValues)
            throw new InvalidDataException($"A record of {count} values.");
        var rest = bytes[sizeof(int)..];
        var values = new List<long>(count);
        for (var i = 0; i < count; i++)
        {
            // Values beyond the type list, or of an unknown type, take no bytes and come out as 0,
            // so the list still has as many entries as the count says.
            var width = i < valueTypeList.Count ? WidthOf(valueTypeList[i]) : 0;
            if (width > rest.Length)
                throw new InvalidDataException($"The record ends at value {i}.");
            values.Add(width == 0 ? 0 : Read(rest, (ValueType)valueTypeList[i]));
            rest = rest[width..];
        }
        return values;
    }

    internal static byte[] compressWithGZip(byte[] data)
    {
        using var packed = new MemoryStream();
        // The stream has to be closed before ToArray, as it writes its last bytes only then.
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal))
            gzip.Write(data);
        return packed.ToArray();
    }

    internal static byte[] decompressWithGZip(byte[] compressedData)
    {
        using var gzip = new GZipStream(new MemoryStream(compressedData), CompressionMode.Decompress);
        // One byte more than the longest record: if it gets filled, the data is too long, and the
        // rest is never unpacked. A short text could otherwise grow to any size.
        var data = new byte[MaxRecord + 1];
        // A single Read may return less than there is, so this reads on until the array is full or
        // the data ends; false makes an early end no error.
        var length = gzip.ReadAtLeast(data, data.Length, false);
        return length <= MaxRecord ? data[..length] : throw new InvalidDataException("The record is too long.");
    }

    static int WidthOf(int type) => (ValueType)type switch
    {
        ValueType.Int32 or ValueType.UnInt32 => 4,
        ValueType.Short => 2,
        ValueType.Sbyte or ValueType.Byte => 1,
        _ => 0,
    };

    /// <summary>
    /// The type decides the sign: four bytes of 255 are -1 as Int32 and 4294967295 as UnInt32. The
    /// last case is Byte, since types of width 0 do not get here.
    /// </summary>
    static long Read(ReadOnlySpan<byte> bytes, ValueType type) => type switch
    {
        ValueType.Int32 => BinaryPrimitives.ReadInt32LittleEndian(bytes),
        ValueType.UnInt32 => BinaryPrimitives.ReadUInt32LittleEndian(bytes),
        ValueType.Short => BinaryPrimitives.ReadInt16LittleEndian(bytes),
        ValueType.Sbyte => (sbyte)bytes[0],
        _ => bytes[0],
    };
}
