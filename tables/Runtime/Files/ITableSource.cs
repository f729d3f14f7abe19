using System.Buffers;

namespace Halvor.Table;

/// <summary>Where the tables get their files and the season from.</summary>
public interface ITableSource
{
    int SeasonId { get; }

    bool Exists(string file);

    /// <summary>The whole file in a block that the caller owns; null when it is missing, unreadable or empty.
    /// Blocks stay pinned while their table is loaded, so native memory suits them best.</summary>
    IMemoryOwner<byte>? Read(string file);
}
