/*
 * Plays several roles for the notification handlers at once: entity lookup, interactions, home
 * decoration and the stub of the incoming call, so a test can pass one object everywhere. Actions
 * land in Done as text, PlayerEnt and MainEnt are set by the test, and the remaining call data are
 * constants.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz.Pool;
using Quilmet.ZRpc;
using Zproto;
using Zservice;

namespace Ecs.Tests;

/// <summary>The game around the handlers of notifications: it writes down what it is told.</summary>
sealed class Surroundings : IServerEntities, IInteractions, IHomeDecoration, IStubCall
{
    readonly Dictionary<long, IServerActor> entities = [];

    public List<string> Done { get; } = [];

    public IServerPlayer? PlayerEnt { get; set; }

    public IServerActor? MainEnt { get; set; }

    public bool IsRecycled { get; private set; }

    public IBufferMessage? Message { get; init; }

    /// <summary>
    /// Throws when a Uuid is added twice.
    /// </summary>
    public void Add(IServerActor entity) => entities.Add(entity.Uuid, entity);

    public bool TryGetEntity(long uuid, [NotNullWhen(true)] out IServerActor? entity) => entities.TryGetValue(uuid, out entity);

    /// <summary>
    /// Has to match the rows of WorldNotificationTests: template 4 may begin an interaction, 5 may
    /// not.
    /// </summary>
    public int GetInteractionCfgId(IObjPooled template) => 4;

    public void OnBeginInteraction(IServerPlayer player, IObjPooled template) => Done.Add("interact");

    public void UpdateHomelandDecorationInfo(HomelandDecorationInfo? info) => Done.Add("decorate");

    public void MarkAutoRecycle() => IsRecycled = true;

    public IBufferMessage? GetCallMsg() => Message;

    public ulong GetUuid() => 0;

    public uint GetMethodId() => 0;

    public bool IsAutoRecycle() => IsRecycled;

    public ReadOnlySpan<byte> GetCallData() => default;

    public long ConnUuid => 0;

    public void OnRent() { }

    public void OnRecycle() { }

    public void Recycle() { }
}
