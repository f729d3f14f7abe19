/*
 * Gives motion paths a point type with a pool of its own.
 */
namespace Orvex.ZGame;

public sealed class ZCurvePathPoint : KeyedPathPoint<ZCurvePathPoint>;
