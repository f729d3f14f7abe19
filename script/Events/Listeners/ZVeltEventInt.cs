/*
 * Fixes the event's argument to int; listening and raising are inherited.
 */
namespace Orvex.ZGame;

public sealed class ZVeltEventInt : ZVeltEvent<int>;
