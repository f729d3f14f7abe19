using DAraz.ZWatcher;
using Orvex.Utility;

namespace Zproto;

// Single members. Each operation does nothing but apply the data where nobody watches.
partial class ZContainerReader
{
    public static void InitValue<T>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, T value) where T : struct
    {
        if (node?.GetMemberNode(info) is { } member)
            commands.AddCommand(WatcherCommand.CreateInitValueCommand(member, value));
    }

    public static void ChangeValue<T>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, T value) where T : struct
    {
        if (node?.GetMemberNode(info) is { } member)
            commands.AddCommand(WatcherCommand.CreateChangeValueCommand(member, value));
    }

    /// <summary>Returns the member's node, for what lies inside of the object.</summary>
    public static WatcherTree.Node? InitObject<T>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, T? value) where T : class
    {
        var member = node?.GetMemberNode(info);
        if (member != null)
            commands.AddCommand(WatcherCommand.CreateInitObjectCommand(member, value));
        return member;
    }

    public static WatcherTree.Node? ChangeObject<T>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, T? value) where T : class
    {
        var member = node?.GetMemberNode(info);
        if (member != null)
            commands.AddCommand(WatcherCommand.CreateChangeObjectCommand(member, value));
        return member;
    }

    public static void InitMessage<T>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, T? value, ZContainer<T> archive)
        where T : class
    {
        var member = InitObject(node, commands, info, value);
        if (value == null)
            return;
        archive.GetDataRef() = value;
        archive.Init(member, commands);
    }

    public static void MergeMessage<T>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, ref T? value, ZContainer<T> archive)
        where T : class, IMessage<T>
    {
        value ??= T.Rent();
        archive.GetDataRef() = value;
        archive.MergeData(ref br, ChangeObject(node, commands, info, value), commands);
    }

    public static void InitRecord<T>(WatcherTree.Node? node, WatcherCommandBuffer commands, string info, T value, ZContainer<T> archive)
        where T : struct
    {
        InitValue(node, commands, info, value);
        archive.GetDataRef() = value;
        archive.Init(node?.GetMemberNode(info), commands);
    }

    /// <summary>A message held inline travels whole: what the delta leaves out is zero afterwards.</summary>
    public static void MergeRecord<T>(
        ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands, string info, ref T value, ZContainer<T> archive)
        where T : struct
    {
        value = archive.GetDataRef() = default;
        archive.MergeData(ref br, node?.GetMemberNode(info), commands);
        value = archive.GetDataRef();
        ChangeValue(node, commands, info, value);
    }
}
