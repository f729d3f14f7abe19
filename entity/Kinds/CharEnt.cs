using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The character of another player.</summary>
[ZPureComponentStorageType(typeof(CharEnt__Storage))]
public sealed partial class CharEnt : ZEntity<CharEnt>;
