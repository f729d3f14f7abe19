namespace Orvex.Hud;

/// <summary>Names of the digits of each kind, made once.</summary>
static class DigitNames
{
    static readonly Dictionary<string, string[]> known = [];

    public static string Of(string prefix, int digit)
    {
        if (!known.TryGetValue(prefix, out var names))
            known[prefix] = names = Make(prefix);
        return names[digit];
    }

    static string[] Make(string prefix) => [.. Enumerable.Range(0, 10).Select(digit => prefix + digit)];
}
