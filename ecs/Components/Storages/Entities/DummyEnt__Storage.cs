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
[AddPureComponent<TempAttrComponent>]
public sealed partial class DummyEnt__Storage : ZEntityPureComponentStorageBase;
