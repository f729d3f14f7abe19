namespace Orvex.ZGame;

/// <summary>Named numbers that the parts of a running logic leave for each other. A name may stand for one of each kind.</summary>
public sealed class ParamPairs
{
    readonly Dictionary<string, int> intPairs_ = new(2);
    readonly Dictionary<string, float> floatPairs_ = new(2);
    readonly Dictionary<string, long> longPairs_ = new(2);

    public void Set(string key, int value) => intPairs_[key] = value;
    public void Set(string key, float value) => floatPairs_[key] = value;
    public void Set(string key, long value) => longPairs_[key] = value;

    public bool TryGet(string key, out int value) => intPairs_.TryGetValue(key, out value);
    public bool TryGet(string key, out float value) => floatPairs_.TryGetValue(key, out value);
    public bool TryGet(string key, out long value) => longPairs_.TryGetValue(key, out value);

    public void Clear()
    {
        intPairs_.Clear();
        floatPairs_.Clear();
        longPairs_.Clear();
    }
}
