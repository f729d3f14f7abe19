/*
 * Serves as a dictionary key, equal only when both numbers are.
 */
namespace Orvex.ZGame;

public readonly record struct ModelState(uint Uid, uint StateID);
