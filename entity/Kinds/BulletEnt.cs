using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(BulletEnt__Storage))]
public sealed partial class BulletEnt : ZEntity<BulletEnt>;
