/*
 * Copies a stored array into a new one; null, or a value of another type, gives null.
 */
namespace VeltEngine;

sealed class StoredArray<T>() : StoredType(typeof(T[]), StoredKind.Array)
{
    public override StoredType Element { get; } = Of(typeof(T))!;

    public override object? Copy(object? value)
    {
        if (value is not T[] from)
            return null;
        var copy = (T[])from.Clone();
        // The clone still shares what its elements refer to, so these are copied one by one.
        if (Element.Kind != StoredKind.Value)
            foreach (ref var item in copy.AsSpan())
                item = (T)Element.Copy(item)!;
        return copy;
    }
}
