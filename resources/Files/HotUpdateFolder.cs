namespace ZResource;

/// <summary>Where downloaded files lie that replace those of the packages, each under its name's decimal hash.</summary>
static class HotUpdateFolder
{
    static string? path;

    public static string Path => path ??= Directory.CreateDirectory($"{Application.PersistentDataPath}/Resources/Patch/").FullName;

    public static string FileOf(uint hash, string suffix) => $"{Path}{hash}{suffix}";
}
