using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(NpcEnt__Storage))]
public sealed partial class NpcEnt : ZEntity<NpcEnt>;
