/*
 * Dictionary base with callbacks around storing and loading; TStorage must hold V and have a
 * public parameterless constructor.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public abstract class StoredDictionary<K, V, TStorage> : Dictionary<K, V>, IStoredCallbacks where K : notnull where TStorage : ValueStorage<V>, new() { public void BeforeStore() => throw null!; public void AfterLoad() => throw null!; }
