using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ECSModelWpNpc__Storage))]
public sealed partial class ECSModelWpNpc : ZModel<ECSModelWpNpc>;
