/*
 * Chains the entities of several collections into one forward walk. MoveNext uses up the open
 * collection first and then opens the next one that has an entity; Current and Storage read from
 * whichever is open, so they mean something only after MoveNext returned true.
 */
using System.Runtime.CompilerServices;

namespace Orvex.ZGame.Pure;

/// <summary>Walks over several collections, one after the other.</summary>
public struct ZPureEntityEnumerator(List<IPureEntityCollection> collections)
{
    /// <summary>
    /// Begins on an empty row, so the first MoveNext falls through to the first collection without
    /// a special case.
    /// </summary>
    IPureEntityCollection.Enumerator current = new(EntityRow.Empty);
    int next;

    public readonly ZPureEntity Current => current.Current;

    internal readonly ZPureComponentStorage Storage => current.Storage!;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool MoveNext() => current.MoveNext() || MoveToNextCollection();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    bool MoveToNextCollection()
    {
        while (next < collections.Count)
        {
            // Empty collections are passed over: with sizes 0, 0 and 3, the first MoveNext opens
            // all three and stops on the third.
            current = collections[next++].GetEnumerator();
            if (current.MoveNext())
                return true;
        }
        return false;
    }
}
