using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<AttrScaleComponent>]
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
[AddPureComponent<AttrCanHitObjComponent>]
public sealed partial class SceneObjectEnt__Storage : ZEntityPureComponentStorageBase;
