/*
 * Binds the keyed point to its own type, for typed copies and pooling.
 */
namespace Orvex.ZGame;

public sealed class ZBulletPathPoint : KeyedPathPoint<ZBulletPathPoint>;
