/*
 * Keeps a client-side copy of the character's data, built from broker messages, to compare with
 * the server's state. A whole message replaces the copy and a change is applied to it in place, so
 * a whole one has to come first.
 */
extern alias server;

using DAraz.ZWatcher;
using Tiderun;
using Zproto;
using Zservice.WorldNtfEvents;
using Peer = server::Zproto;

namespace Client.Tests;

/// <summary>Follows the character's data from the notifications alone.</summary>
sealed class CharacterCopy : IDisposable
{
    readonly CharSerializeContainerArchive archive = new();
    readonly WatcherCommandBuffer commands = new();
    readonly IDisposable whole, changes;
    CharSerialize? data;

    public CharacterCopy()
    {
        whole = GlobalBroker.GetSubscriber<SyncContainerDataMessageEvent>().Subscribe(e =>
        {
            CharSerialize.Return(ref data);
            // Cloned, so that later changes don't write into the message's own object.
            data = e.VData!.Clone();
        });
        changes = GlobalBroker.GetSubscriber<SyncContainerDirtyDataMessageEvent>().Subscribe(e =>
            ZContainerReader.ApplyDelta(archive, data!, e.VData!.Buffer.Span, null, commands));
    }

    /// <summary>
    /// Client and server have separate classes for the same message, so the bytes bridge them.
    /// False until the first whole message.
    /// </summary>
    public bool Equals(Peer.CharSerialize state) => data != null && state.Equals(Peer.CharSerialize.Parser.ParseFrom(data.ToByteArray()));

    public void Dispose()
    {
        whole.Dispose();
        changes.Dispose();
        CharSerialize.Return(ref data);
    }
}
