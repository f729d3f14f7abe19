using System.Diagnostics.CodeAnalysis;
using Quilmet.ZRpc;
using Zproto;

namespace Zservice;

/// <summary>
/// The entities of the scene. New ones wait until a frame has time for them; meanwhile the calls that brought them are held,
/// and whoever holds a call gives it back.
/// </summary>
public interface IServerEntities
{
    IServerPlayer? PlayerEnt { get; }

    /// <summary>What the player steers: the vehicle or the character itself.</summary>
    IServerActor? MainEnt { get; }

    bool TryGetEntity(long uuid, [NotNullWhen(true)] out IServerActor? entity);

    /// <summary>False when the entity cannot be made or is gone already.</summary>
    /// <param name="owner">the message that the snapshot lies in</param>
    bool TryCreateEntityReady(Entity snapshot, object? owner);

    void SortEntityReady();

    /// <summary>Holds the call while anything is left in the two lists.</summary>
    void AddPbEnt(IStubCall call, RepeatedField<Entity> appear, RepeatedField<DisappearEntity> disappear);

    /// <summary>Keeps the delta for an entity that waits; false without such an entity.</summary>
    bool TryParseDeltaReady(long uuid, AoiSyncDelta delta, object? owner);

    void AddPbEntDelta(IStubCall call);

    void ParseEntityProto(IServerActor entity, AoiSyncDelta delta);
}
