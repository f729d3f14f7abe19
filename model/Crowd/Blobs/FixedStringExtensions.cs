namespace Orvex.ZGame;

/// <summary>The hashes by which blobs and what lies in them are found. Files hold the same.</summary>
public static class FixedStringExtensions
{
    /// <summary>Zero for no text. Longer names count by what a fixed string holds of them.</summary>
    public static Hash128 CalculateHash128(string? s) => string.IsNullOrEmpty(s) ? default : CalculateHash128((FixedString128)s);

    /// <inheritdoc cref="CalculateHash128(string?)"/>
    public static Hash128 CalculateHash128(FixedString128 s) => Hash128.Compute(s.Utf8);

    /// <summary>Zero for no text.</summary>
    public static uint CalculateHash32(FixedString128 s) => s.Length == 0 ? 0 : System.IO.Hashing.XxHash32.HashToUInt32(s.Utf8);
}
