namespace Zproto;

/// <summary>
/// Where each attribute lies with the owners of one kind, which have much the same ones: all look it up in the same place, and each
/// has no more of its own than a row of attributes.
/// </summary>
public sealed class ZAttrLayout
{
    readonly Dictionary<uint, int> places = [];
    readonly List<uint> keys = [];

    public int Count => keys.Count;

    public uint KeyAt(int place) => keys[place];

    public bool TryFind(uint attrIndex, out int place) => places.TryGetValue(attrIndex, out place);

    public int FindOrAdd(uint attrIndex)
    {
        if (places.TryGetValue(attrIndex, out var place))
            return place;
        place = keys.Count;
        places.Add(attrIndex, place);
        keys.Add(attrIndex);
        return place;
    }
}
