namespace Orvex.ZGame;

/// <summary>One leg of a route: a transfer, or a way on foot.</summary>
public record struct PathFindingProcessData(int SceneId, int TeleportId, Vector3 StartPos, Vector3 EndPos);
