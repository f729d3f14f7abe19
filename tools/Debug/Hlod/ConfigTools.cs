namespace Halvor.HLOD;

public static class ConfigTools
{
    /// <summary>A missing text is an empty one.</summary>
    public static bool IsStringEqual(string? s1, string? s2) => (s1 ?? "") == (s2 ?? "");
}
