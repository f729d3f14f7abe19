using VeltEngine;

namespace Orvex.Utility;

/// <summary>A dictionary that is stored as two lists. Whoever derives from it is [Serializable], too.</summary>
[Serializable]
public class ESerializationDict<TKey, TValue> : Dictionary<TKey, TValue>, IStoredCallbacks where TKey : notnull
{
    [SerializeField] List<TKey> _keys = [];
    [SerializeField] List<TValue> _values = [];

    public void BeforeStore()
    {
        _keys.Clear();
        _values.Clear();
        foreach (var (key, value) in this)
        {
            _keys.Add(key);
            _values.Add(value);
        }
    }

    /// <summary>What one list has more than the other is left out; a key that comes twice is an error.</summary>
    public void AfterLoad()
    {
        Clear();
        for (var i = 0; i < _keys.Count && i < _values.Count; i++)
            Add(_keys[i], _values[i]);
    }
}
