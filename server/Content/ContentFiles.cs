namespace VexorServer;

/// <summary>Tables, lands and the like that the server knows.</summary>
public static class ContentFiles
{
    /// <returns>null when there is no such file</returns>
    public static Stream? Open(string name) => typeof(ContentFiles).Assembly.GetManifestResourceStream(name);
}
