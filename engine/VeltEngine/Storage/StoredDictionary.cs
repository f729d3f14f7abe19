namespace VeltEngine;

/// <summary>Base of dictionary classes with a name of their own that templates keep. The storage names the class of their values.</summary>
public abstract class StoredDictionary<K, V, TStorage> : Dictionary<K, V> where K : notnull where TStorage : ValueStorage<V>, new();
