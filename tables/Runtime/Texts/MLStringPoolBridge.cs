namespace Orvex;

/// <summary>The tables' own way to localized texts, for tools that make tables from text. The client reads texts through the resource layer.</summary>
public static class MLStringPoolBridge
{
    public static Func<string, string, int>? AddMlString;
    public static Func<int, string>? GetMlString;

    public static int AddString(string str, string fieldKey) => AddMlString!(str, fieldKey);

    public static string GetString(int index) => GetMlString!(index);
}
