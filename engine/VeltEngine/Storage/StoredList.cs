/*
 * Copies a List<T> by cloning it whole and then, unless its elements are plain values, overwriting
 * each slot in place with the element's own copy.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

sealed class StoredList<T>() : StoredType(typeof(List<T>), StoredKind.List)
{
    public override StoredType Element { get; } = Of(typeof(T))!;

    public override object? Copy(object? value)
    {
        if (value is not List<T> from)
            return null;
        var copy = new List<T>(from);
        if (Element.Kind != StoredKind.Value)
            foreach (ref var item in CollectionsMarshal.AsSpan(copy))
                item = (T)Element.Copy(item)!;
        return copy;
    }
}
