using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZModelHuman__Storage))]
public sealed partial class ZModelHuman : ZModel<ZModelHuman>;
