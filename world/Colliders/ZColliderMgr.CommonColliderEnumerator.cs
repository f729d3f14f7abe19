/*
 * Yields the one stored handle or, if there is a list, each handle in it, looked up as a collider
 * only when Current is read. A default enumerator has no list and an invalid handle, so it yields
 * nothing.
 */
using DAraz.Pool.Collections;
using ZPhysx.Easy;

namespace Orvex.ZGame;

partial class ZColliderMgr
{
    /// <summary>Walks over the colliders of a body that is hit as a whole.</summary>
    public struct CommonColliderEnumerator(in ZNodeColliderComponent component)
    {
        readonly NodeColliderHandle single_ = component.SingleCollider;
        readonly ZList<NodeColliderHandle>? list_ = component.ColliderCollection as ZList<NodeColliderHandle>;
        int index_ = -1;

        public readonly Collider? Current => Nodes?.GetCollider(list_ == null ? single_ : list_[index_]);

        public bool MoveNext() => ++index_ < (list_?.Count ?? (single_.IsValid ? 1 : 0));

        public readonly CommonColliderEnumerator GetEnumerator() => this;
    }
}
