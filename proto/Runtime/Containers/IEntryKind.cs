/*
 * Lets one generic map reader queue commands for both structs and classes, whose WatcherCommand
 * factories differ. The map code passes ValueKind or ObjectKind as a type argument and calls the
 * static members through it, so no instance is ever needed.
 */
using DAraz.ZWatcher;

namespace Zproto;

/// <summary>How watchers hear of a type of values.</summary>
interface IEntryKind<T>
{
    /// <summary>
    /// Init and Change carry no key, as they go to the node that stands for all entries.
    /// </summary>
    static abstract WatcherCommand Init(WatcherTree.Node node, T value);

    static abstract WatcherCommand Change(WatcherTree.Node node, T value);

    /// <summary>
    /// Add and Update go to the map's own node and name the entry. Keys must be structs, so maps
    /// with text keys don't fit here.
    /// </summary>
    static abstract WatcherCommand Add<TKey>(WatcherTree.Node node, TKey key, T value) where TKey : struct;

    static abstract WatcherCommand Update<TKey>(WatcherTree.Node node, TKey key, T value) where TKey : struct;
}

/// <summary>Numbers and messages held inline: commands keep a copy.</summary>
readonly struct ValueKind<T> : IEntryKind<T> where T : struct
{
    /// <summary>
    /// The struct constraint on T is what allows these factories to be called; an unconstrained
    /// method could not choose between the two sets.
    /// </summary>
    public static WatcherCommand Init(WatcherTree.Node node, T value) => WatcherCommand.CreateInitValueCommand(node, value);

    public static WatcherCommand Change(WatcherTree.Node node, T value) => WatcherCommand.CreateChangeValueCommand(node, value);

    public static WatcherCommand Add<TKey>(WatcherTree.Node node, TKey key, T value) where TKey : struct =>
        WatcherCommand.CreateAddValueCommand(node, key, value);

    public static WatcherCommand Update<TKey>(WatcherTree.Node node, TKey key, T value) where TKey : struct =>
        WatcherCommand.CreateUpdateValueCommand(node, key, value);
}

/// <summary>Texts and pooled messages: commands refer to the object.</summary>
readonly struct ObjectKind<T> : IEntryKind<T> where T : class
{
    public static WatcherCommand Init(WatcherTree.Node node, T value) => WatcherCommand.CreateInitObjectCommand(node, value);

    public static WatcherCommand Change(WatcherTree.Node node, T value) => WatcherCommand.CreateChangeObjectCommand(node, value);

    public static WatcherCommand Add<TKey>(WatcherTree.Node node, TKey key, T value) where TKey : struct =>
        WatcherCommand.CreateAddObjectCommand(node, key, value);

    public static WatcherCommand Update<TKey>(WatcherTree.Node node, TKey key, T value) where TKey : struct =>
        WatcherCommand.CreateUpdateObjectCommand(node, key, value);
}
