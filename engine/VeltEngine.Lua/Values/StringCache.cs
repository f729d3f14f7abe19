using System.Text;

namespace VeltEngine.Lua;

/// <summary>
/// Texts of short script strings, found by address. The script side reuses addresses, so the bytes are compared too.
/// </summary>
sealed unsafe class StringCache
{
    const int Size = 4096, Longest = 40;

    readonly (byte[] Bytes, string Text)[] entries = new (byte[], string)[Size];

    public string Get(byte* start, int length)
    {
        var bytes = new ReadOnlySpan<byte>(start, length);
        if (length > Longest)
            return Encoding.UTF8.GetString(bytes);
        ref var entry = ref entries[(int)((nint)start >> 4) & (Size - 1)];
        if (entry.Bytes == null || !bytes.SequenceEqual(entry.Bytes))
            entry = (bytes.ToArray(), Encoding.UTF8.GetString(bytes));
        return entry.Text;
    }
}
