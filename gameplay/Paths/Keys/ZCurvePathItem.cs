namespace Orvex.ZGame;

/// <summary>Somebody's motion, as an author lays it.</summary>
public sealed class ZCurvePathItem : KeyedPathItem<ZCurvePathItem, ZCurvePathPoint>;
