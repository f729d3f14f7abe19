using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed partial class ZBuffShow__Storage : ZPureComponentStorage;
