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

    public void Add(IServerActor entity) => entities.Add(entity.Uuid, entity);

    public bool TryGetEntity(long uuid, [NotNullWhen(true)] out IServerActor? entity) => entities.TryGetValue(uuid, out entity);

    /// <summary>1 cannot be made, 2 is damaged.</summary>
    public bool TryCreateEntityReady(Entity snapshot, object? owner)
    {
        Done.Add($"create {snapshot.Uuid} {owner == Message}");
        return snapshot.Uuid == 2 ? throw new InvalidDataException("damaged") : snapshot.Uuid != 1;
    }

    public void SortEntityReady() => Done.Add("sort");

    public void AddPbEnt(IStubCall call, RepeatedField<Entity> appear, RepeatedField<DisappearEntity> disappear) =>
        Done.Add($"hold {string.Join(' ', appear.Select(a => a.Uuid))}, {disappear.Count} gone");

    /// <summary>10 is waiting.</summary>
    public bool TryParseDeltaReady(long uuid, AoiSyncDelta delta, object? owner) => uuid == 10 && owner == Message;

    public void AddPbEntDelta(IStubCall call) => Done.Add("hold");

    public void ParseEntityProto(IServerActor entity, AoiSyncDelta delta) => Done.Add($"apply {entity.Uuid} {delta.BuffInfos?.Uuid}");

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
