using System.Diagnostics.CodeAnalysis;
using DAraz.Pool;

namespace Zproto;

/// <summary>The attributes of one owner by their index. Copies of the value share them; the owner releases them once.</summary>
/// <param name="layout">that of the owner's kind; without one the owner has its own</param>
public struct ZAttrCacheSlim(ZAttrLayout? layout)
{
    const int Room = 32;

    ZAttrLayout? layout = layout;
    IAttrBase?[]? attributes;

    public readonly bool IsValid => attributes != null;

    public readonly bool TryGet(uint attrIndex, [NotNullWhen(true)] out IAttrBase? value)
    {
        value = layout == null ? null : At(layout.Find(attrIndex));
        return value != null;
    }

    /// <param name="place">that of the layout, or -1</param>
    public readonly IAttrBase? At(int place) => attributes is { } row && (uint)place < (uint)row.Length ? row[place] : null;

    /// <summary>Stores an attribute; one that it replaces is left to its user.</summary>
    public void Set(uint attrIndex, IAttrBase value)
    {
        var place = (layout ??= new()).FindOrAdd(attrIndex);
        if (attributes == null || place >= attributes.Length)
            Array.Resize(ref attributes, Math.Max(Room, (layout.Count + 7) & ~7));
        attributes[place] = value;
    }

    public readonly bool Remove(uint key)
    {
        if (!TryGet(key, out var value))
            return false;
        (value as IObjPooled)?.Recycle();
        attributes![layout!.Find(key)] = null;
        return true;
    }

    public readonly Enumerator GetEnumerator() => new(this);

    public static void ClearAll(ref ZAttrCacheSlim cache)
    {
        foreach (var (_, value) in cache)
            (value as IObjPooled)?.Recycle();
        cache.attributes = null;
    }

    public struct Enumerator
    {
        readonly ZAttrCacheSlim cache;
        int place;

        internal Enumerator(in ZAttrCacheSlim cache) => (this.cache, place) = (cache, -1);

        public readonly KeyValuePair<uint, IAttrBase> Current => new(cache.layout!.KeyAt(place), cache.attributes![place]!);

        public bool MoveNext()
        {
            while (++place < (cache.attributes?.Length ?? 0))
                if (cache.attributes![place] != null)
                    return true;
            return false;
        }
    }
}
