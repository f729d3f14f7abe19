using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed partial class ZShow__Storage : ZPureComponentStorage;
