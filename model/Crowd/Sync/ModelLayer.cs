/*
 * Serves as a dictionary key, equal only when both numbers are.
 */
namespace Orvex.ZGame;

public readonly record struct ModelLayer(uint Uid, int Layer);
