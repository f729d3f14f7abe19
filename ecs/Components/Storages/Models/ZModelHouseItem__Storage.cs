using Orvex.ZGame.Home;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<ZSimpleColliderComponent>]
[AddPureComponent<ModelAttrScriptAnimComponent>]
[AddPureComponent<ModelDisplayComponent>]
[AddPureComponent<HouseItemModelFuncComponent>]
public sealed partial class ZModelHouseItem__Storage : ZModelPureComponentStorageBase;
