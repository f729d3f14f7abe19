using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<AttrScaleComponent>]
[AddPureComponent<DisappearComp>]
[AddPureComponent<AttrObjStateComponent>]
[AddPureComponent<AttrObjShowStateComponent>]
[AddPureComponent<AttrToyStateComponent>]
[AddPureComponent<InteractionComponent>]
[AddPureComponent<AttrMoveComponent>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<LocalAttrVirtualMoveVelocityComponent>]
[AddPureComponent<EntityProgressComponent>]
[AddPureComponent<ToyEntityTag>]
public sealed partial class ToyEnt__Storage : ZEntityPureComponentStorageBase;
