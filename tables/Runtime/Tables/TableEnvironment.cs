namespace Halvor.Table;

/// <summary>What the tables use of the layers above. The client sets it before the first load.</summary>
public static class TableEnvironment
{
    static ITableSource? source;

    public static ITableSource Source
    {
        get => source ?? throw new InvalidOperationException("No source of table files was set.");
        set => source = value;
    }

    /// <summary>The scripts that read the tables too; null in tools, which run none.</summary>
    public static ITableScripts? Scripts { get; set; }

    /// <summary>The season whose overlay files apply.</summary>
    public static int SeasonId { get; set; }
}
