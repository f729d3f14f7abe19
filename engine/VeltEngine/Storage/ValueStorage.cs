namespace VeltEngine;

/// <summary>Holds one value of a <see cref="StoredDictionary{K, V, TStorage}"/>.</summary>
public class ValueStorage<T>
{
    public T Value = default!;
}
