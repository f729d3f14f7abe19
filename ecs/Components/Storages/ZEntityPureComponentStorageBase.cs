using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>What all entities hold.</summary>
[AddPureComponent<ZEntityTag>]
[AddPureComponent<AttrStateComponent>]
[AddPureComponent<LocalAttrStateComponent>]
[AddPureComponent<LocalAttrDeadTypeComponent>]
[AddPureComponent<AttrPosComponent>]
[AddPureComponent<AttrDirComponent>]
[AddPureComponent<AttrTargetPosComponent>]
[AddPureComponent<AttrTargetDirComponent>]
[AddPureComponent<AttrTargetPosIsEndComponent>]
[AddPureComponent<LocalAttrIsAimingModeComponent>]
[AddPureComponent<LocalAttrVirtualMoveTypeComponent>]
[AddPureComponent<LocalAttrLastMoveTypeComponent>]
[AddPureComponent<LocalAttrIsIndependentView>]
[AddPureComponent<LocalAttrClientFarCull>]
[AddPureComponent<CampComponent>]
[AddPureComponent<CampWithPlayerComponent>]
[AddPureComponent<AttrScaleComponent>]
[AddPureComponent<AttrScaleAddRatioComponent>]
[AddPureComponent<LocalAttrDamageComponent>]
[AddPureComponent<EntityExecutedRecord>]
[AddPureComponent<SummonComponent>]
[AddPureComponent<ZPureUpdateTag>]
public abstract partial class ZEntityPureComponentStorageBase : ZPureComponentStorage;
