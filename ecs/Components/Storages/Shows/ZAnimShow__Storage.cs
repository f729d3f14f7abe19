using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed partial class ZAnimShow__Storage : ZPureComponentStorage;
