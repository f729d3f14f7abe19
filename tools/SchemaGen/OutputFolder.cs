/*
 * Writes generated files and remembers their paths, so that RemoveStale, called after the last
 * write, can delete the sources that this run did not produce.
 */
namespace SchemaGen;

/// <summary>The folder of one project's generated sources.</summary>
sealed class OutputFolder(string path)
{
    readonly HashSet<string> written = [];

    public void Write(string name, string text) => WriteData(name, Source.Header + text);

    /// <summary>What is no code.</summary>
    public void WriteData(string name, string text)
    {
        var file = Path.GetFullPath(Path.Combine(path, name));
        // Full paths are compared, so two spellings of one path count as the same file.
        if (!written.Add(file))
            throw new InvalidOperationException($"{name} is generated twice");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        if (!File.Exists(file) || File.ReadAllText(file) != text)
            File.WriteAllText(file, text);
    }

    public void RemoveStale()
    {
        // Only .cs files are removed; other data stays.
        foreach (var file in Directory.EnumerateFiles(path, "*.cs", SearchOption.AllDirectories).ToArray())
            if (!written.Contains(Path.GetFullPath(file)))
                File.Delete(file);
    }
}
