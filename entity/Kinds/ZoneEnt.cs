using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZoneEnt__Storage))]
public sealed partial class ZoneEnt : ZEntity<ZoneEnt>;
