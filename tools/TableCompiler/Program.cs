using System.Text.Json;
using Halvor.Table.Compiler;

// TableCompiler <folder of text tables> <output folder>
// Writes a file for every table and record that the client knows; those without a text are empty.
if (args is not [var texts, var output])
{
    Console.Error.WriteLine("usage: TableCompiler <folder of text tables> <output folder>");
    return 2;
}

var failed = 0;
foreach (var name in TextTable.Names)
    if (!File.Exists(Path.Combine(texts, name + ".json")))
        Write(name, null);
foreach (var path in Directory.EnumerateFiles(texts, "*.json", SearchOption.AllDirectories))
    Write(Path.ChangeExtension(Path.GetRelativePath(texts, path), null), path);
return failed;

void Write(string name, string? path)
{
    var stem = Path.GetFileName(name);
    try
    {
        var file = TextTable.Compile(stem, path == null ? null : File.ReadAllText(path));
        var target = Path.Combine(output, name + TextTable.Suffix(stem));
        if (File.Exists(target) && File.ReadAllBytes(target).AsSpan().SequenceEqual(file))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.WriteAllBytes(target, file);
    }
    catch (Exception e) when (e is InvalidDataException or JsonException)
    {
        Console.Error.WriteLine($"{path}: error: {e.Message}");
        failed = 1;
    }
}
