namespace Orvex.ZGame;

/// <summary>Which piece of whose home an entity is.</summary>
/// <param name="ServerUuid">0 for one that the server does not know yet</param>
public readonly record struct HomeEntityData(long HomeId, long ClientUuid = 0, long ServerUuid = 0, long GroupId = 0);
