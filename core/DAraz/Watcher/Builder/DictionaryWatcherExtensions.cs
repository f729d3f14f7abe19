namespace DAraz.ZWatcher;

public static class DictionaryWatcherExtensions
{
    /// <summary>Stands for every entry of a map in the description of a watcher. Called for real, it gives the first one's value.</summary>
    public static TValue AnyItem<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> dictionary) => dictionary.First().Value;
}
