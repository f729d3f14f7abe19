namespace VeltEngine.Sdft;

/// <summary>Where a line may end: at spaces, and between Chinese, Japanese and Korean characters.</summary>
internal static class LineBreaking
{
    const string NotAtStart = "!%),.:;?]}¢°·’”†‡›℃∶、。〃〆〕〗〞﹚﹜！＂％＇），．：；？］｝～」』】〉》…—";
    const string NotAtEnd = "([{£¥‘“‹〈《「『【〔〖〝﹙﹛＄（［｛￡￥";

    public static bool IsSpace(int c) => c is ' ' or '\t' or 0x3000;

    /// <summary>Between two neighbours, of which the second is no space.</summary>
    public static bool IsAllowed(int before, int after) =>
        IsSpace(before) || before == '-' && !char.IsDigit((char)after)
        || (IsWide(before) || IsWide(after)) && !Has(NotAtStart, after) && !Has(NotAtEnd, before);

    static bool Has(string set, int c) => c <= char.MaxValue && set.Contains((char)c);

    static bool IsWide(int c) => c is >= 0x1100 and <= 0x11ff or >= 0x2e80 and <= 0x9fff or >= 0xac00 and <= 0xd7af or >= 0xf900 and <= 0xfaff or >= 0xfe30 and <= 0xfe4f or >= 0xff00 and <= 0xffef or >= 0x20000 and <= 0x3ffff;
}
