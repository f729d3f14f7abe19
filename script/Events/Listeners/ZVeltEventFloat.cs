/*
 * Fixes the event's argument to float; listening and raising are inherited.
 */
namespace Orvex.ZGame;

public sealed class ZVeltEventFloat : ZVeltEvent<float>;
