using DAraz.Pool.Collections;
using ZPhysx.Easy;

namespace Orvex.ZGame;

partial class ZColliderMgr
{
    /// <summary>Walks over the parts of a body, each with the collider that stands for it.</summary>
    public struct PartColliderEnumerator(ZDictionary<int, ZList<NodeColliderHandle>> parts)
    {
        ZDictionary<int, ZList<NodeColliderHandle>>.Enumerator enumerator_ = parts.GetEnumerator();

        public readonly (int PartId, Collider? Collider) Current => enumerator_.Current is var (id, part) ? (id, Nodes?.GetCollider(part[0])) : default;

        public bool MoveNext() => enumerator_.MoveNext();

        public readonly PartColliderEnumerator GetEnumerator() => this;
    }
}
