using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<DisappearComp>]
[AddPureComponent<AttrMoveComponent>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<LocalAttrVirtualMoveVelocityComponent>]
[AddPureComponent<AttrObjStateComponent>]
[AddPureComponent<AttrObjShowStateComponent>]
[AddPureComponent<InteractionComponent>]
public sealed partial class ZoneEnt__Storage : ZEntityPureComponentStorageBase;
