using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(MonsterEnt__Storage))]
public sealed partial class MonsterEnt : ZEntity<MonsterEnt>;
