namespace ZResource;

/// <summary>Lets tables find localized texts by id without knowing the pools that hold them.</summary>
public static class MLStringPoolBridge
{
    public static Func<string, string, int>? AddMlString;
    public static Func<int, string>? GetMlString;

    public static int AddString(string str, string fieldKey) => AddMlString!(str, fieldKey);

    public static string GetString(int index) => GetMlString!(index);
}
