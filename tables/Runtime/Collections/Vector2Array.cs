/*
 * Decodes 2D vectors from consecutive eight-byte slots, anew on each access.
 */
namespace Halvor.Table;

public sealed class Vector2Array : StoredArray<Vector2>
{
    public static readonly Vector2Array Empty = new();

    protected override Vector2 GetValue(int x) => Proxy.ReadVector2(8 * x);
}
