using Zproto;

namespace Orvex.ZGame;

/// <summary>How one part of what the server tells of an entity is taken over. Each way may be missing.</summary>
/// <param name="Snapshot">from a picture of the whole entity</param>
/// <param name="Delta">from a change</param>
/// <param name="PlayerDelta">from what only the player is told</param>
readonly record struct EntityPart(
    Action<ZEntity, Entity>? Snapshot = null, Action<ZEntity, AoiSyncDelta>? Delta = null, Action<PlayerEnt, AoiSyncToMeDelta>? PlayerDelta = null);
