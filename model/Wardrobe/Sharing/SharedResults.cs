using ZResource;
namespace Orvex.ZGame;

/// <summary>
/// What was joined for one model serves all that wear the same. Things that nobody wears any more stay for a moment, since models
/// come back and change their level of detail.
/// </summary>
public sealed class SharedResults<T>(int capacity) where T : SharedResult
{
    const float StayTime = 2;
    const int RetireCount = 10;

    readonly Dictionary<ModelMeshKey, T> results = [];
    ZLruCache<ModelMeshKey>? unused;

    /// <summary>These stay for as long as they are in here.</summary>
    public HashSet<ModelMeshKey> Held { get; } = [];

    public int Count => results.Count;

    public bool Contains(in ModelMeshKey key) => results.ContainsKey(key);

    public void Init() => unused = ZLruCache<ModelMeshKey>.Rent(Retire, 0, capacity, StayTime, RetireCount, true, null);

    public void Update() => unused?.TryRetire();

    public void UnInit()
    {
        ZLruCache<ModelMeshKey>.Return(ref unused, unload: false);
        foreach (var result in results.Values)
            result.Release();
        results.Clear();
        Held.Clear();
    }

    /// <summary>Counts one more user, if somebody made it already.</summary>
    public T? Retain(in ModelMeshKey key)
    {
        if (!results.TryGetValue(key, out var result))
            return null;
        result.RetainRef();
        unused?.Remove(key);
        return result;
    }

    /// <summary>Whoever made it is its first user.</summary>
    public void Add(in ModelMeshKey key, T result)
    {
        results.Add(key, result);
        result.RetainRef();
    }

    public bool Release(in ModelMeshKey key)
    {
        if (!results.TryGetValue(key, out var result))
            return false;
        result.ReleaseRef();
        if (result.Removable)
            unused?.Add(key);
        return true;
    }

    void Retire(ModelMeshKey key)
    {
        if (Held.Contains(key))
            unused?.Add(key);
        else if (results.TryGetValue(key, out var result) && result.Removable)
        {
            results.Remove(key);
            result.Release();
        }
    }
}
