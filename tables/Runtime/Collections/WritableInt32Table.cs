/*
 * A growable list of writable integer rows that offers Length beside Count.
 */
namespace Halvor.Table;

public sealed class WritableInt32Table : List<WritableInt32Array>
{
    public int Length => Count;
}
