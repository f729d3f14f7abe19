using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed partial class ZBulletShow__Storage : ZPureComponentStorage;
