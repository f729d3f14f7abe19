using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<DisappearComp>]
[AddPureComponent<AttrMoveComponent>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<AttrObjStateComponent>]
[AddPureComponent<AttrObjShowStateComponent>]
[AddPureComponent<ServerSkillComponent>]
[AddPureComponent<LocalSkillComponent>]
[AddPureComponent<SpeedComponent>]
[AddPureComponent<AttrFreezeFrameComponent>]
[AddPureComponent<LocalAttrVirtualMoveVelocityComponent>]
[AddPureComponent<LocalAttrSkillStageTimeFactorComponent>]
public sealed partial class TrapEnt__Storage : ZEntityPureComponentStorageBase;
