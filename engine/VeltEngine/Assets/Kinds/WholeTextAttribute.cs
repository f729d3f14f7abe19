using MemoryPack;

namespace VeltEngine;

/// <summary>A text of a record that has to end within its file.</summary>
public sealed class WholeTextAttribute : MemoryPackCustomFormatterAttribute<WholeTextFormatter, string>
{
    static readonly WholeTextFormatter formatter = new();

    public override WholeTextFormatter GetFormatter() => formatter;
}
