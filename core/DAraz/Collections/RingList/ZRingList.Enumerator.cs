using System.Collections;

namespace DAraz.Pool.Collections;

public sealed partial class ZRingList<T>
{
    /// <summary>Follows the live links: it sees what is added ahead of it, and ends where its element was deleted.</summary>
    public struct RingListEnum : IEnumerator<T>
    {
        ZRingList<T>? list;
        ZRingListNode<T>? curNode;

        internal RingListEnum(ZRingList<T> list) => this.list = list;

        public readonly T Current => curNode != null ? curNode.data : default!;

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (list == null)
                return false;
            curNode = curNode == null ? ZRingListUtils.Front(list) : ZRingListUtils.Next(list, curNode);
            return curNode != null;
        }

        /// <summary>Detaches the enumerator: it yields nothing from here on.</summary>
        public void Reset() => this = default;

        public readonly void Dispose() { }
    }
}
