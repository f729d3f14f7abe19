namespace Orvex.ZGame;

/// <summary>Where the player wants to go: a place, or something that tables know.</summary>
public record struct PathFindingTargetData(EGoalPosType PosType, int SceneId, long Uid, Vector3 Position);
