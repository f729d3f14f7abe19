/*
 * Holds one layer's speed and weight, stored under a ModelLayer until ClearSyncData.
 */
namespace Orvex.ZGame;

public readonly record struct ECSModelAnimatorLayerData(float speed, float weight);
