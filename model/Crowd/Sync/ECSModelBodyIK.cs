/*
 * Holds a body's IK kind and weight until ClearSyncData.
 */
namespace Orvex.ZGame;

public readonly record struct ECSModelBodyIK(BodyIKType bodyIKType, float weight);
