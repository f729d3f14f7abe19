namespace DAraz;

/// <summary>Times-33 hashes of texts, which stored data and the native file library share, and process-wide ids.</summary>
public static class ZMisc
{
    const uint Seed = 5381;

    static long uuidSerial_ = 1;

    public static uint Hash33(string? value) => AppendHash(Seed, value);

    public static uint Hash33(ReadOnlySpan<char> value) => AppendHash(Seed, value);

    public static uint Hash33Lower(ReadOnlySpan<char> value)
    {
        var hash = Seed;
        foreach (var c in value)
            hash = hash * 33 + char.ToLower(c);
        return hash;
    }

    /// <summary>Hashes as far as native code would read: up to the first zero.</summary>
    public static uint Hash33Unsafe(string? value)
    {
        var text = value.AsSpan();
        var end = text.IndexOf('\0');
        return Hash33(end < 0 ? text : text[..end]);
    }

    public static uint AppendHash(uint hash, string? value) => AppendHash(hash, value.AsSpan());

    public static uint AppendHash(uint hash, ReadOnlySpan<char> value)
    {
        // Four at a time, so that each product need not wait for the last.
        for (; value.Length >= 4; value = value[4..])
            hash = hash * (33 * 33 * 33 * 33) + value[0] * (33u * 33 * 33) + value[1] * (33u * 33) + value[2] * 33u + value[3];
        foreach (var c in value)
            hash = hash * 33 + c;
        return hash;
    }

    /// <summary>Unique within the process by its upper half; the clock in the lower half tells processes apart.</summary>
    public static long CreateUuid() =>
        Interlocked.Increment(ref uuidSerial_) << 32 | (uint)DateTime.Now.Ticks;
}
