using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>What all models hold.</summary>
[AddPureComponent<ZModelTag>]
[AddPureComponent<ModelAttrGoPositionComponent>]
[AddPureComponent<ModelAttrGoRotationComponent>]
[AddPureComponent<ModelAttrGoLayerComponent>]
[AddPureComponent<ModelAttrGoColliderComponent>]
[AddPureComponent<ModelAttrGoNormalHeightComponent>]
[AddPureComponent<ModelAttrLogicHeightComponent>]
[AddPureComponent<ModelAttrGoParentComponent>]
[AddPureComponent<ModelAttrGoScaleComponent>]
[AddPureComponent<ModelAttrGoScaleTargetComponent>]
[AddPureComponent<ModelAttrGoZoomComponent>]
[AddPureComponent<ModelAttrBeHitOffsetComponent>]
[AddPureComponent<ModelAttrStickGroundInfoComponent>]
[AddPureComponent<ModelSummonTypeComponent>]
[AddPureComponent<ModelAttrModelPreloadClipsComponent>]
[AddPureComponent<ModelAttrEmissionColorComponent>]
[AddPureComponent<ModelDissolutionComponent>]
[AddPureComponent<EffectDissolutionComponent>]
[AddPureComponent<EffectSpecialDissolutionComponent>]
[AddPureComponent<ModelOutlineComponent>]
[AddPureComponent<ModelOutlinePowerComponent>]
[AddPureComponent<ModelOutlineShapeComponent>]
[AddPureComponent<ModelExecutedRecord>]
[AddPureComponent<ModelAttrAnimBaseComponent>]
public abstract partial class ZModelPureComponentStorageBase : ZPureComponentStorage;
