using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZBulletShow__Storage))]
public sealed partial class ZBulletShow(ZEntity host, EShowLoadType loadType) : ZShow<ZBulletShow>(EBattleDataType.EBullet, host, loadType);
