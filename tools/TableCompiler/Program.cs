using Halvor.Table.Compiler;

// TableCompiler <folder of text tables> <folder of texts by language> <output folder>
// Writes a file for every table and record that the client knows; those without a text are empty. Other files in the output folder go.
if (args is not [var texts, var languages, var output])
{
    Console.Error.WriteLine("usage: TableCompiler <folder of text tables> <folder of texts by language> <output folder>");
    return 2;
}

var failed = 0;
var written = new HashSet<string>();
var pools = Directory.EnumerateDirectories(languages).ToDictionary(language => Path.GetFileName(language), ReadTexts);
// The only language that has all texts.
var english = pools["en"];
var scenes = Path.Combine(texts, "LevelEntities");
var ofScenes = Directory.Exists(scenes)
    ? Directory.EnumerateDirectories(scenes).SelectMany(scene => TextTable.Schema.SceneTables.Select(name => Path.GetRelativePath(texts, Path.Combine(scene, name)))) : [];
var everywhere = new GlobalEntities(scenes);
foreach (var name in TextTable.Names.Concat(ofScenes))
    if (!File.Exists(Path.Combine(texts, name + ".json")))
        Write(name + TextTable.Suffix(Path.GetFileName(name)), null, _ => TextTable.Compile(Path.GetFileName(name), everywhere.Make(name)));
foreach (var path in Directory.EnumerateFiles(texts, "*.json", SearchOption.AllDirectories))
    WriteTable(Path.ChangeExtension(Path.GetRelativePath(texts, path), null), path);
foreach (var (language, pool) in pools)
    Write(language + ".bytes", null, _ => pool.Compile());
Write("config_common_en.bytes", null, _ => english.CompileFallback());
foreach (var file in Directory.EnumerateFiles(output, "*", SearchOption.AllDirectories).ToArray())
    if (!written.Contains(file))
        File.Delete(file);
return failed;

TextPool ReadTexts(string folder)
{
    var pool = new TextPool();
    foreach (var path in Directory.EnumerateFiles(folder, "*.json"))
        Try(path, () => pool.Add(File.ReadAllText(path)));
    return pool;
}

void WriteTable(string name, string path)
{
    var stem = Path.GetFileName(name);
    Write(name + TextTable.Suffix(stem), path, text => TextTable.Compile(stem, text, english));
}

void Write(string name, string? path, Func<string, byte[]> compile) => Try(path, () =>
{
    var file = compile(path == null ? "" : File.ReadAllText(path));
    var target = Path.Combine(output, name);
    written.Add(target);
    if (File.Exists(target) && File.ReadAllBytes(target).AsSpan().SequenceEqual(file))
        return;
    Directory.CreateDirectory(Path.GetDirectoryName(target)!);
    // Another build may read it or write it at the same time.
    var part = $"{Path.TrimEndingDirectorySeparator(output)}.{Environment.ProcessId}";
    File.WriteAllBytes(part, file);
    File.Move(part, target, true);
});

void Try(string? path, Action work)
{
    try
    {
        work();
    }
    catch (Exception e)
    {
        Console.Error.WriteLine($"{path}: error: {e.Message}");
        failed = 1;
    }
}
