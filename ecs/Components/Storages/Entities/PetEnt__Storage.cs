using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<DisappearComp>]
[AddPureComponent<AttrMoveComponent>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<LocalAttrVirtualMoveVelocityComponent>]
[AddPureComponent<LocalAttrMoveSpeedTypeComponent>]
[AddPureComponent<ServerSkillComponent>]
[AddPureComponent<LocalSkillComponent>]
[AddPureComponent<SpeedComponent>]
[AddPureComponent<AttrFreezeFrameComponent>]
[AddPureComponent<LocalAttrSkillStageTimeFactorComponent>]
[AddPureComponent<PureFollowerComponent>]
[AddPureComponent<PurePetCreateInfoComponent>]
[AddPureComponent<AttrTargetIdComponent>]
[AddPureComponent<AttrJumpComponent>]
[AddPureComponent<LocalAttrJumpComponent>]
[AddPureComponent<AttrGravityComponent>]
[AddPureComponent<BounceJumpDataComponent>]
public sealed partial class PetEnt__Storage : ZEntityPureComponentStorageBase;
