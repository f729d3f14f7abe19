/*
 * Walks a collection field that is null, one proxy or a list, giving none, one or all of them.
 * Destroyed proxies are yielded too, so test each before use; Release relies on this to clear
 * their ids.
 */
using DAraz.Pool.Collections;
using ZPhysx.Velt;

namespace Orvex.ZGame;

partial class ZColliderMgr
{
    /// <summary>Walks over the colliders that a scene object brought.</summary>
    public struct SimpleColliderEnumerator(in ZSimpleColliderComponent component)
    {
        readonly object? collection_ = component.ColliderCollection;
        int index_ = -1;

        public readonly ColliderProxy Current => collection_ is ZList<ColliderProxy> list ? list[index_] : (ColliderProxy)collection_!;

        public bool MoveNext() => ++index_ < collection_ switch
        {
            null => 0,
            ZList<ColliderProxy> list => list.Count,
            _ => 1,
        };

        public readonly SimpleColliderEnumerator GetEnumerator() => this;
    }
}
