/*
 * Hands each dungeon change message to the scripts' OnSync handler as an address and a size,
 * without copying it.
 */
using Orvex.ZGame.DI;
using Tiderun;
using Zservice.WorldNtfEvents;

namespace Orvex.ZGame;

[RegisterService]
public sealed class DungeonSyncService : Pure.ZSystemBase, IDungeonSyncService
{
    public DungeonSyncService(ISubscriber<SyncDungeonDirtyDataMessageEvent> subscriber) =>
        subscriber.Subscribe(message => Send(message.VData!.Buffer.Span)).DisposeWith(this);

    public Action<nint, int>? OnSync { get; set; }

    unsafe void Send(ReadOnlySpan<byte> change)
    {
        // Pinning keeps the garbage collector from moving the buffer while the handler reads it.
        fixed (byte* start = change)
            OnSync?.Invoke((nint)start, change.Length);
    }
}
