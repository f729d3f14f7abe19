namespace Orvex.ZGame;

public sealed class ZMaterialChangeTextureShowInfo : ZMaterialShowInfo<ZMaterialChangeTextureShowInfo>
{
    protected override void OnShow() =>
        OwnModel("ZMaterialChangeTextureShowInfo 不支持的绑定类型 {0} showId:{1} categoryId:{2}")?.SetAttrModelChangeTexture(RenderMask, Look.changeTextureAddr);

    protected override void OnStop()
    {
        if (Belong == EModelBelongFlags.ESelf)
            Host?.Model?.SetAttrModelChangeTexture(RenderMask, null);
    }
}
