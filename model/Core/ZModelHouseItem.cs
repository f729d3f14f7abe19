using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ZModelHouseItem__Storage))]
public sealed partial class ZModelHouseItem : ZModel<ZModelHouseItem>;
