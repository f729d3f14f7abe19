namespace DAraz.Pool.Collections;

public sealed partial class ZRingListSlim<T>
{
    /// <summary>Follows the live links: it ends where its element was removed.</summary>
    public struct Enumerator
    {
        Node? node;

        internal Enumerator(Node head) => node = head;

        // Neither the head nor a missing successor is an element.
        public readonly T Current => (node as T)!;

        public bool MoveNext() => (node = node?.Next as T) != null;
    }
}
