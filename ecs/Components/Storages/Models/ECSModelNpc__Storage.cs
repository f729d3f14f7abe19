using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<ModelAttrModelWeaponIdComponent>]
[AddPureComponent<ModelAttrEmoteInfoComponent>]
[AddPureComponent<ModelAttrLipDataComponent>]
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
public sealed partial class ECSModelNpc__Storage : ZModelPureComponentStorageBase;
