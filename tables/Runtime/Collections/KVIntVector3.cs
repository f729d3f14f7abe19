/*
 * Maps int keys to 3D vectors in pairs of 16 bytes: 4 for the key, 12 for the vector.
 */
namespace Halvor.Table;

public sealed class KVIntVector3 : StoredMap<Vector3>
{
    public static readonly KVIntVector3 Empty = new();

    protected override int Size => 16;
    protected override Vector3 Read(int offset) => Proxy.ReadVector3(offset);
}
