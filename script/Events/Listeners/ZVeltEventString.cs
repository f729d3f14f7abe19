/*
 * Fixes the event's argument to string; listening and raising are inherited.
 */
namespace Orvex.ZGame;

public sealed class ZVeltEventString : ZVeltEvent<string>;
