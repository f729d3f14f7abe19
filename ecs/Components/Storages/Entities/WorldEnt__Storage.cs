using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed partial class WorldEnt__Storage : ZPureComponentStorage;
