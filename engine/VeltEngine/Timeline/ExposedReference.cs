namespace VeltEngine.Timeline;

/// <summary>An object that each scene names anew.</summary>
[Serializable]
public struct ExposedReference<T> where T : VeltObject
{
    public string Key;
    public T? Default;

    public readonly T? Resolve(IReferenceTable t)
    {
        if (string.IsNullOrEmpty(Key))
            return Default;
        var found = t.GetReference(Key, out var known);
        // Stored timelines name objects; what wants a place gets theirs.
        return known ? found as T ?? (found as Scenode)?.Transform as T : Default;
    }
}
