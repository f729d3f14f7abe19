using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZModelNpc__Storage))]
public sealed partial class ZModelNpc : ZModel<ZModelNpc>;
