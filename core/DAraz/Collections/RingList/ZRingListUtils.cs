/*
 * Adds, walks and removes the nodes of a ring list, where root_ closes the circle so that no
 * insertion needs a case for an empty list or an end.
 */
namespace DAraz.Pool.Collections;

public static class ZRingListUtils
{
    public static ZRingListNode<T> AddHead<T>(this ZRingList<T> list, T data) => AddAfter(list, list.root_, data);

    public static ZRingListNode<T> AddTail<T>(this ZRingList<T> list, T data) => AddAfter(list, list.root_.prev!, data);

    public static ZRingListNode<T>? Front<T>(this ZRingList<T> list) => Next(list, list.root_);

    public static ZRingListNode<T>? Back<T>(this ZRingList<T> list) => Prev(list, list.root_);

    /// <summary>
    /// Reaching root_ means the end and becomes null, as does a null or deleted node. The node must
    /// be from this list, since only its own root_ is recognised.
    /// </summary>
    public static ZRingListNode<T>? Next<T>(this ZRingList<T> list, ZRingListNode<T>? node) =>
        node?.next == list.root_ ? null : node?.next;

    public static ZRingListNode<T>? Prev<T>(this ZRingList<T> list, ZRingListNode<T>? node) =>
        node?.prev == list.root_ ? null : node?.prev;

    /// <summary>Removes the node's element from the list that it stands in and clears the caller's handle.</summary>
    public static void Delete<T>(this ZRingList<T> list, ref ZRingListNode<T>? node) => ZRingListNode<T>.pool_.Return(ref node);

    /// <summary>Removes all elements, from front to back.</summary>
    public static void Clear<T>(this ZRingList<T> list)
    {
        // Front is read anew each time because recycling a node unlinks it.
        while (Front(list) is { } node)
            node.Recycle();
    }

    static ZRingListNode<T> AddAfter<T>(ZRingList<T> list, ZRingListNode<T> prev, T data)
    {
        var node = ZRingListNode<T>.pool_.Rent();
        // Must precede data, whose setter ignores writes while list is null.
        node.list = list;
        node.data = data;
        node.prev = prev;
        node.next = prev.next;
        // The old successor is reached through prev.next, so it is relinked before that link is
        // overwritten.
        prev.next!.prev = node;
        prev.next = node;
        list.count_++;
        return node;
    }
}
