using System.Buffers.Binary;

namespace Halvor.Table.Compiler;

/// <summary>Collects the entries of one pool; equal ones are stored once.</summary>
sealed class PoolWriter(PoolKind kind)
{
    readonly MemoryStream entries = new();
    readonly Dictionary<string, int> known = [];

    public PoolKind Kind => kind;

    public ReadOnlySpan<byte> Data => entries.GetBuffer().AsSpan(0, (int)entries.Length);

    /// <summary>The reference of the entry. The first one is always the empty one, so that a field left at zero is empty.</summary>
    public int Add(ReadOnlySpan<byte> elements)
    {
        if (entries.Length == 0 && !elements.IsEmpty)
            Add([]);
        var count = elements.Length / kind.ElementSize();
        if (count > short.MaxValue)
            throw new InvalidDataException($"{count} elements in one value, {short.MaxValue} are possible");

        var key = Convert.ToBase64String(elements);
        if (known.TryGetValue(key, out var reference))
            return reference;
        reference = (int)entries.Length;
        known.Add(key, reference);
        Span<byte> prefix = stackalloc byte[sizeof(short)];
        BinaryPrimitives.WriteInt16LittleEndian(prefix, (short)count);
        entries.Write(prefix);
        entries.Write(elements);
        return reference;
    }
}
