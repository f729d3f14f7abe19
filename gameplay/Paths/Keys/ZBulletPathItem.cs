namespace Orvex.ZGame;

/// <summary>A bullet's path, as an author lays it.</summary>
public sealed class ZBulletPathItem : KeyedPathItem<ZBulletPathItem, ZBulletPathPoint>;
