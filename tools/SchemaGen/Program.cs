using SchemaGen;

// SchemaGen <schema folder> <output folder> <family>[:argument,...] ...
// Writes the C# sources of the named families; files that did not change keep their time stamp.
if (args.Length < 3)
{
    Console.Error.WriteLine("usage: SchemaGen <schema folder> <output folder> <family>[:argument,...] ...");
    return 2;
}

var output = new OutputFolder(args[1]);
foreach (var request in args.Skip(2).SelectMany(a => a.Split((char[])[';', ' '], StringSplitOptions.RemoveEmptyEntries)))
{
    var colon = request.IndexOf(':');
    var name = colon < 0 ? request : request[..colon];
    var arguments = colon < 0 ? [] : request[(colon + 1)..].Split(',', StringSplitOptions.RemoveEmptyEntries);
    if (!Family.All.TryGetValue(name, out var generate))
    {
        Console.Error.WriteLine($"SchemaGen: unknown family '{name}'; known are {string.Join(", ", Family.All.Keys)}");
        return 2;
    }
    generate(args[0], arguments, output);
}
output.RemoveStale();
return 0;
