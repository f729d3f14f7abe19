/*
 * Reads a count and then that many messages, each filled through the container's data slot and
 * then added to the list. The watchers of the list are told once, after the last element.
 */
using DAraz.ZWatcher;
using Orvex.Utility;

namespace Zproto;

// Lists of messages travel whole. Their elements have no watchers of their own.
partial class ZContainerReader
{
    public static void MergeRepeatData<T>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, RepeatedField<T> value,
        ZContainer<T> container, Renter<T> renter)
    {
        value.Clear();
        MergeNewRepeatData(ref br, node, commands, info, value, container, renter);
    }

    /// <summary>The new elements come after those that are there.</summary>
    public static void MergeNewRepeatData<T>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, RepeatedField<T> value,
        ZContainer<T> container, Renter<T> renter)
    {
        var count = br.ReadInt32();
        // Of the negative counts only Unchanged is accepted, and then the loop adds nothing.
        if (count is < 0 and not Unchanged)
            throw new InvalidOperationException($"Repeated invalid size: {count}");
        for (; count > 0; count--)
        {
            ref var element = ref container.GetDataRef();
            // The slot gets a new element before each merge. It is added only afterwards, because
            // an inline message is copied into the list as it stands.
            element = renter();
            container.MergeData(ref br, null, commands);
            value.Add(element);
        }
        ChangeObject(node, commands, info, value);
    }

    /// <summary>
    /// Inline messages need no pool, so each element starts from default.
    /// </summary>
    public static void MergeRepeatData<T>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, RepeatedField<T> value, ZContainer<T> container)
        where T : struct =>
        MergeRepeatData(ref br, node, commands, info, value, container, static () => default);
}
