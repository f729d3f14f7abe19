namespace Orvex.ZUi;

/// <summary>A place in a grid.</summary>
public record struct RowColumnPair(int mRow, int mColumn)
{
    /// <summary>No place at all.</summary>
    internal static readonly RowColumnPair None = new(-1, -1);
}
