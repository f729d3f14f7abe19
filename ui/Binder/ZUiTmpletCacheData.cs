/*
 * Answers GetString from StrCache alone, into which Awake first copies the addresses of PathCache.
 */
namespace Orvex.ZUi;

/// <summary>Texts and addresses that travel with a view.</summary>
public sealed class ZUiTmpletCacheData : VeltBehaviour
{
    public Dictionary<string, GoItem> PathCache = [];
    public Dictionary<string, string> StrCache = [];

    /// <summary>
    /// Null for an empty key as well as for an unknown one.
    /// </summary>
    public string? GetString(string? key) => string.IsNullOrEmpty(key) ? null : StrCache.GetValueOrDefault(key);

    protected override void Awake()
    {
        foreach (var (key, item) in PathCache)
        {
            if (key.Length == 0 || string.IsNullOrEmpty(item.Path))
                continue;
            // An address replaces a text that has the same key.
            StrCache[key] = item.Path;
            if (item.Obj)
                ZDebug.LogError("[ZUiTmpletCacheData] 不应该引用Obj，请检查该文件 " + ZTransformUtility.GetHierarchyPath(Transform));
        }
    }
}
