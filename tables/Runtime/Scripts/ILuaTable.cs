namespace Halvor.Table;

/// <summary>A table of the scripts, as far as rows write into it. Values may be tables or system objects too.</summary>
public interface ILuaTable : IDisposable
{
    T? Get<T>(string key);
    void Set<T>(string key, T value);
    void Set<T>(int index, T value);

    /// <summary>Stores without metamethods.</summary>
    void RawSet<TKey, T>(TKey key, T value);
}
