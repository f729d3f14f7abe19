namespace Halvor.Table;

/// <summary>A row that its type can also find by other columns than the key.</summary>
public interface IIndexedRow
{
    void AddToIndex();
    void RemoveFromIndex();
}
