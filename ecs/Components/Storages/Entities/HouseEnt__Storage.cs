using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<AttrCommunityDataMapComponent>]
[AddPureComponent<AttrOwnerShipComponent>]
[AddPureComponent<AttrHomeIdComponent>]
[AddPureComponent<AttrMoveComponent>]
[AddPureComponent<LocalAttrVirtualPosComponent>]
[AddPureComponent<LocalAttrVirtualRotComponent>]
[AddPureComponent<LocalAttrVirtualTargetPosComponent>]
[AddPureComponent<LocalAttrVirtualTargetRotComponent>]
[AddPureComponent<LocalAttrVirtualMoveVelocityComponent>]
public sealed partial class HouseEnt__Storage : ZEntityPureComponentStorageBase;
