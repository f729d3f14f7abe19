using VeltEngine;

namespace Orvex.ZGame;

public sealed class ZMaterialStoneColorShowInfo : ZMaterialShowInfo<ZMaterialStoneColorShowInfo>
{
    protected override void OnShow() => Set(Look.colour, Look.power, Look.colour2, Look.power2);

    protected override void OnStop() => Set(default, 0, default, 0);

    void Set(Color color, float range, Color matCap, float intensity)
    {
        if (OwnModel("MaterialStoneColorShowInfo: OnShow: 不支持的绑定类型 {0} showId:{1} categoryId:{2}") is not { } model)
            return;
        model.SetModelStoneColor(color);
        model.SetModelStoneRange(range);
        model.SetModelMatCapColor(matCap);
        model.SetModelMatCapIntensity(intensity);
    }
}
