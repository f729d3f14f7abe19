using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<ZSimpleColliderComponent>]
[AddPureComponent<ModelAttrScriptAnimComponent>]
public sealed partial class ZModelSimple__Storage : ZModelPureComponentStorageBase;
