using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<ModelAttrStoneComponent>]
[AddPureComponent<ModelAttrAnimRideTemplateComponent>]
[AddPureComponent<ModelAttrInPhotoComponent>]
[AddPureComponent<ModelAttrModelWeaponIdComponent>]
[AddPureComponent<ModelAttrEmoteInfoComponent>]
[AddPureComponent<ModelAttrLipDataComponent>]
[AddPureComponent<ModelAttrDefaultEmote>]
[AddPureComponent<ModelAttrAnimHairTemplateComponent>]
[AddPureComponent<ModelAttrHairOverrideAnimComponent>]
[AddPureComponent<ModelAttrLookAtDataComponent>]
[AddPureComponent<ModelAttrIgnoreAnimTemplateComponent>]
[AddPureComponent<ModelAttrAnimBaseTemplateComponent>]
[AddPureComponent<ModelAttrAnimBattleTemplateComponent>]
[AddPureComponent<ModelAttrModelInBattleShowComponent>]
[AddPureComponent<ModelAttrUseWayPointMoveAnimComponent>]
[AddPureComponent<ModelAttrActionInfoComponent>]
[AddPureComponent<ModelFishingComponent>]
[AddPureComponent<ZNodeColliderComponent>]
[AddPureComponent<ModelAttrAnimWindParamComponent>]
[AddPureComponent<ModelActionMountComponent>]
[AddPureComponent<ModelAttrAnimUpperComponent>]
[AddPureComponent<ModelAttrAnimAdditiveComponent>]
[AddPureComponent<ModelChangeTextureComponent>]
public sealed partial class ECSModelHuman__Storage : ZModelPureComponentStorageBase;
