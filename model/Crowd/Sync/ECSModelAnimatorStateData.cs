/*
 * Holds one state's parameters, stored under a ModelState until ClearSyncData.
 */
namespace Orvex.ZGame;

public readonly record struct ECSModelAnimatorStateData(Vector2 stateParams);
