/*
 * Maps int keys to 2D vectors in pairs of 12 bytes: 4 for the key, 8 for the vector.
 */
namespace Halvor.Table;

public sealed class KVIntVector2 : StoredMap<Vector2>
{
    public static readonly KVIntVector2 Empty = new();

    protected override int Size => 12;
    protected override Vector2 Read(int offset) => Proxy.ReadVector2(offset);
}
