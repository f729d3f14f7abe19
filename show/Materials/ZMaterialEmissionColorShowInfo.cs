namespace Orvex.ZGame;

/// <summary>The colour stays.</summary>
public sealed class ZMaterialEmissionColorShowInfo : ZMaterialShowInfo<ZMaterialEmissionColorShowInfo>
{
    protected override void OnShow() =>
        OwnModel("MaterialEmissionColorShowInfo: OnShow: 不支持的绑定类型 {0} showId:{1} categoryId:{2}")?.SetModelEmissionColor(Look.colour);
}
