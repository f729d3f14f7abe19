using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZBulletShow__Storage))]
public sealed partial class ZBulletShow : ZShow<ZBulletShow>;
