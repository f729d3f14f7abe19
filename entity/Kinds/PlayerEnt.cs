using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The character of the local player.</summary>
[ZPureComponentStorageType(typeof(PlayerEnt__Storage))]
public partial class PlayerEnt : ZEntity<PlayerEnt>;
