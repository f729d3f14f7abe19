using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<DisappearComp>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<BulletRayComponent>]
[AddPureComponent<AttrBulletComponent>]
[AddPureComponent<AttrSurroundBulletComponent>]
[AddPureComponent<PureFollowerComponent>]
[AddPureComponent<AttrTargetIdComponent>]
[AddPureComponent<AttrTargetPartIdComponent>]
[AddPureComponent<AttrTargetPartPosComponent>]
public sealed partial class ClientBulletEnt__Storage : ZEntityPureComponentStorageBase;
