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
[AddPureComponent<AttrInteractionActorComponent>]
[AddPureComponent<CombatStateComponent>]
[AddPureComponent<FishingFloatTrans>]
[AddPureComponent<FishingFloatMove>]
public sealed partial class CollectionEnt__Storage : ZEntityPureComponentStorageBase;
