namespace VexorServer;

/// <summary>Tables, lands and the like that the server knows.</summary>
public static class ContentFiles
{
    /// <summary>Gives a file by its name. Tests put others in between.</summary>
    internal static Func<string, Stream?> Source { get; set; } = typeof(ContentFiles).Assembly.GetManifestResourceStream;

    /// <returns>null when there is no such file</returns>
    public static Stream? Open(string name) => name.Length == 0 ? null : Source(name);
}
