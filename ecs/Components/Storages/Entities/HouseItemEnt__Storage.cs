using Orvex.ZGame.Pure;

namespace Orvex.ZGame.Home;

[AddPureComponent<MoveComponent>]
[AddPureComponent<PreviewMoveComponent>]
[AddPureComponent<RotateComponent>]
[AddPureComponent<PreviewRotateComponent>]
[AddPureComponent<HouseItemDataComponent>]
[AddPureComponent<HomeEntityStateComponent>]
[AddPureComponent<HouseItemFuncDataComponent>]
[AddPureComponent<DisappearComp>]
[AddPureComponent<AttrObjStateComponent>]
[AddPureComponent<AttrObjShowStateComponent>]
[AddPureComponent<InteractionComponent>]
[AddPureComponent<AttrMoveComponent>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<LocalAttrVirtualMoveVelocityComponent>]
[AddPureComponent<EntityProgressComponent>]
[AddPureComponent<LocalAttrSkillStageTimeFactorComponent>]
[AddPureComponent<ZNodeColliderComponent>]
public sealed partial class HouseItemEnt__Storage : ZEntityPureComponentStorageBase;
