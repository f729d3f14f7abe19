namespace Orvex.ZGame.Pure;

/// <summary>Walks over several collections, one after the other.</summary>
public struct ZPureEntityEnumerator
{
    readonly List<IPureEntityCollection> collections;
    IPureEntityCollection.Enumerator current;
    int next;

    public ZPureEntityEnumerator(List<IPureEntityCollection> collections) => this.collections = collections;

    public readonly ZPureEntity Current => current.Current;

    public bool MoveNext()
    {
        while (!current.MoveNext())
        {
            if (next == collections.Count)
                return false;
            current = collections[next++].GetEnumerator();
        }
        return true;
    }
}
