using VeltEngine;

namespace Orvex.ZGame;

public sealed class ZMaterialDissolutionShowInfo : ZMaterialShowInfo<ZMaterialDissolutionShowInfo>
{
    const int Effects = 1 << 3;

    protected override void OnUpdate(float deltaTime) => Dissolve(Power, Look.colour, true);

    protected override void OnStop() => Dissolve(0, default, false);

    void Dissolve(float value, Color color, bool hasColor)
    {
        Host!.SetAttrModelDissolution(RenderMask, value, color, hasColor, Belong);
        if ((Look.affectRangeFlag & Effects) != 0)
            Host!.SetAttrEffectDissolution(value, color, Belong);
    }
}
