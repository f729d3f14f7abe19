public sealed partial class BetterList<T>
{
    /// <summary>Tells by a value above 0 that <paramref name="p1"/> belongs after <paramref name="p2"/>.</summary>
    public delegate int custom_compare<in _TyParam>(T p1, T p2, _TyParam param);

    public bool Sort(Comparison<T> comparer) => Sort(static (p1, p2, compare) => compare(p1, p2), comparer);

    /// <summary>Sorts and tells whether anything moved. Equal items keep their order.</summary>
    public bool Sort<_TyParam>(custom_compare<_TyParam> comparer, _TyParam param)
    {
        var items = Items;
        var moved = false;
        for (var i = 1; i < items.Length; i++)
        {
            var item = items[i];
            var free = i;
            while (free > 0 && comparer(items[free - 1], item, param) > 0)
                free--;
            items[free..i].CopyTo(items[(free + 1)..]);
            items[free] = item;
            moved |= free != i;
        }
        return moved;
    }
}
