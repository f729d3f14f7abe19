using VeltEngine;

namespace Orvex.ZGame;

public sealed class ZMaterialModelResonanceShowInfo : ZMaterialShowInfo<ZMaterialModelResonanceShowInfo>
{
    protected override void OnShow() => ShowHolders.Hold(Host!, typeof(ZMaterialModelResonanceShowInfo));

    protected override void OnUpdate(float deltaTime) =>
        Host?.Model?.RenderComp?.SetResonance(true, Look.powerCurve.At(ClipProgress), Look.colour, Look.colour2, Look.powerCurve2.At(ClipProgress), Look.power3);

    protected override void OnStop()
    {
        if (ShowHolders.Release(Host!, typeof(ZMaterialModelResonanceShowInfo)))
            Host?.Model?.RenderComp?.SetResonance(false, 0, Color.White, Color.White, 0, 1);
    }
}
