using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZModelWeapon__Storage))]
public sealed partial class ZModelWeapon : ZModel<ZModelWeapon>;
