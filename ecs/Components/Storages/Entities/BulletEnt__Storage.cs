using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<DisappearComp>]
[AddPureComponent<AttrMoveComponent>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<LocalAttrVirtualMoveVelocityComponent>]
[AddPureComponent<BulletRayComponent>]
[AddPureComponent<AttrBulletComponent>]
[AddPureComponent<AttrSurroundBulletComponent>]
[AddPureComponent<PureFollowerComponent>]
[AddPureComponent<TempAttrComponent>]
[AddPureComponent<AttrTargetIdComponent>]
[AddPureComponent<AttrTargetPartIdComponent>]
[AddPureComponent<AttrTargetPartPosComponent>]
public sealed partial class BulletEnt__Storage : ZEntityPureComponentStorageBase;
