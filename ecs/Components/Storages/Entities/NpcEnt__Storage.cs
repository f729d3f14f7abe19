using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<NpcEntityTag>]
[AddPureComponent<DisappearComp>]
[AddPureComponent<AttrObjStateComponent>]
[AddPureComponent<AttrObjShowStateComponent>]
[AddPureComponent<AttrActionComponent>]
[AddPureComponent<AttrEmoteComponent>]
[AddPureComponent<InteractionComponent>]
[AddPureComponent<AttrMoveComponent>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<LocalAttrVirtualMoveVelocityComponent>]
[AddPureComponent<LocalAttrMoveSpeedTypeComponent>]
[AddPureComponent<EntityGroupCenterComponent>]
[AddPureComponent<EntityProgressComponent>]
[AddPureComponent<SpeedComponent>]
[AddPureComponent<AttrFreezeFrameComponent>]
[AddPureComponent<BubbleFlowComponent>]
[AddPureComponent<LocalAttrSkillStageTimeFactorComponent>]
public sealed partial class NpcEnt__Storage : ZEntityPureComponentStorageBase;
