/*
 * Decodes floats from consecutive four-byte slots, anew on each access.
 */
namespace Halvor.Table;

public sealed class NumberArray : StoredArray<float>
{
    public static readonly NumberArray Empty = new();

    protected override float GetValue(int x) => Proxy.ReadSingle(4 * x);

    /// <summary>
    /// With fewer than three elements, the missing components become 0.
    /// </summary>
    public Vector3 ToVector3() => new(this[0], this[1], this[2]);
}
