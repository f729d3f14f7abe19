using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<ModelAttrGoScaleRideAdjustComponent>]
[AddPureComponent<ModelAttrModelWeaponIdComponent>]
[AddPureComponent<ModelAttrEmoteInfoComponent>]
[AddPureComponent<ModelAttrDefaultEmote>]
[AddPureComponent<ModelAttrLookAtDataComponent>]
[AddPureComponent<ModelAttrIgnoreAnimTemplateComponent>]
[AddPureComponent<ModelAttrAnimBaseTemplateComponent>]
[AddPureComponent<ModelAttrAnimBattleTemplateComponent>]
[AddPureComponent<ModelAttrModelInBattleShowComponent>]
[AddPureComponent<ModelAttrUseWayPointMoveAnimComponent>]
[AddPureComponent<ModelAttrActionInfoComponent>]
[AddPureComponent<ZNodeColliderComponent>]
[AddPureComponent<ModelAttrAnimUpperComponent>]
[AddPureComponent<ModelAttrAnimAdditiveComponent>]
public sealed partial class ZModelGeneric__Storage : ZModelPureComponentStorageBase;
