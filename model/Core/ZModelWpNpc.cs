using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZModelWpNpc__Storage))]
public sealed partial class ZModelWpNpc : ZModel<ZModelWpNpc>;
