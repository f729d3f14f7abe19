namespace Orvex.ZGame;

public sealed class ZMaterialOutlineShapeShowInfo : ZMaterialShowInfo<ZMaterialOutlineShapeShowInfo>
{
    protected override void OnShow() => Host!.SetAttrModelOutlineShape(RenderMask, new(Look.colour.R, Look.colour.G, Look.colour.B, Look.colour.A), Look.power, Belong);

    protected override void OnStop() => Host!.SetAttrModelOutlineShape(RenderMask, Belong);
}
