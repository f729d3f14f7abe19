using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZModelGeneric__Storage))]
public sealed partial class ZModelGeneric : ZModel<ZModelGeneric>;
