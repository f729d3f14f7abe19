using System.Buffers;
using Halvor.Table;
using Halvor.Table.Compiler;

namespace Data.Tests;

/// <summary>Table files made from text and kept in memory. Tables are process-wide, so tests that use them run one after another.</summary>
[CollectionDefinition(nameof(TableFiles), DisableParallelization = true)]
public sealed class TableFiles : ITableSource
{
    readonly Dictionary<string, byte[]> files = [];

    public int SeasonId { get; set; }

    public TableFiles()
    {
        TableEnvironment.Source = this;
        TableEnvironment.Scripts = null;
        TableEnvironment.SeasonId = 0;
        ZResource.MLStringPoolBridge.GetMlString = id => id == 0 ? "" : $"{Language}{id}";
    }

    public string Language { get; set; } = "en";

    /// <summary>The names that were asked for, in order.</summary>
    public List<string> Asked { get; } = [];

    public TableFiles Add(string name, string text, string folder = "") => Add(folder + name + TextTable.Suffix(name), TextTable.Compile(name, text));

    public TableFiles Add(string file, byte[] content)
    {
        files[file] = content;
        return this;
    }

    public byte[] this[string file] => files[file];

    public bool Exists(string file)
    {
        Asked.Add(file);
        return files.ContainsKey(file);
    }

    public IMemoryOwner<byte>? Read(string file)
    {
        Asked.Add(file);
        if (!files.TryGetValue(file, out var content))
            return null;
        var block = new NativeBlock(content.Length);
        content.CopyTo(block.GetSpan());
        return block;
    }
}
