namespace Halvor.Table;

/// <summary>A value that reads its elements from an entry of a pool.</summary>
public interface ITablePooled
{
    /// <param name="proxy">a view in the file of the entry</param>
    /// <param name="len">the element count</param>
    /// <param name="span">the element bytes</param>
    void Initialize(ReadProxy proxy, int len, ReadOnlySpan<byte> span);
}
