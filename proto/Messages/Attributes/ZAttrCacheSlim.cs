using System.Diagnostics.CodeAnalysis;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Zproto;

/// <summary>The attributes of one owner by their index. Copies of the value share them; the owner releases them once.</summary>
public struct ZAttrCacheSlim
{
    ZDictionary<uint, IAttrBase>? attributes;

    public readonly bool IsValid => attributes != null;

    public readonly bool TryGet(uint attrIndex, [NotNullWhen(true)] out IAttrBase? value)
    {
        value = null;
        return attributes != null && attributes.TryGetValue(attrIndex, out value);
    }

    /// <summary>Stores an attribute; one that it replaces is left to its user.</summary>
    public void Set(uint attrIndex, IAttrBase value) => (attributes ??= ZDictionary<uint, IAttrBase>.Rent(32))[attrIndex] = value;

    public readonly bool Remove(uint key)
    {
        if (!TryGet(key, out var value))
            return false;
        (value as IObjPooled)?.Recycle();
        return attributes!.Remove(key);
    }

    public readonly ZDictionary<uint, IAttrBase>.Enumerator GetEnumerator() => (attributes ?? nothing).GetEnumerator();

    public static void ClearAll(ref ZAttrCacheSlim cache)
    {
        foreach (var (_, value) in cache)
            (value as IObjPooled)?.Recycle();
        if (cache.attributes != null)
            ZDictionary<uint, IAttrBase>.Return(ref cache.attributes);
    }

    static readonly ZDictionary<uint, IAttrBase> nothing = ZDictionary<uint, IAttrBase>.Rent(1);
}
