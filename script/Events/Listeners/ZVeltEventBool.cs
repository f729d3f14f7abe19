/*
 * Fixes the event's argument to bool and inherits all behaviour.
 */
namespace Orvex.ZGame;

public sealed class ZVeltEventBool : ZVeltEvent<bool>;
