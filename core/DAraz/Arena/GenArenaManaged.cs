namespace DAraz;

/// <summary>Keeps values under handles that become invalid once their value was freed, also when its slot is used again.</summary>
public sealed class GenArenaManaged<T>
{
    readonly List<T?> _values = [];
    readonly List<uint> _versions = [];
    readonly Stack<int> _freeIndices = [];

    public ArenaHandle Alloc(T value)
    {
        if (!_freeIndices.TryPop(out var index))
        {
            index = _values.Count;
            _values.Add(default);
            _versions.Add(1);
        }
        _values[index] = value;
        return new(index, _versions[index]);
    }

    public T Get(ArenaHandle handle) =>
        IsValid(handle) ? _values[handle.Index]! : throw new InvalidOperationException("handle is not valid.");

    /// <summary>Drops the value. A handle that is not valid is ignored.</summary>
    public void Free(ArenaHandle handle)
    {
        if (!IsValid(handle))
            return;
        _values[handle.Index] = default;
        // A slot that has used up its versions is given up: its old handles would become valid again.
        if (++_versions[handle.Index] != 0)
            _freeIndices.Push(handle.Index);
    }

    public bool IsValid(ArenaHandle handle) =>
        handle.Version != 0 && handle.Index < _versions.Count && _versions[handle.Index] == handle.Version;
}
