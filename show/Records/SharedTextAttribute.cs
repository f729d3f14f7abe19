using MemoryPack;

namespace Orvex.ZGame;

/// <summary>A text that many records have: equal ones are one object.</summary>
sealed class SharedTextAttribute : MemoryPackCustomFormatterAttribute<SharedTextFormatter, string>
{
    static readonly SharedTextFormatter formatter = new();

    public override SharedTextFormatter GetFormatter() => formatter;
}
