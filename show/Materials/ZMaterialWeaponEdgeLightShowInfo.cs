using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public sealed class ZMaterialWeaponEdgeLightShowInfo : ZMaterialShowInfo<ZMaterialWeaponEdgeLightShowInfo>
{
    const int Colors = 5, RightHand = 1 << 1, LeftHand = 1 << 2;

    protected override void OnShow() => Light(Colors);

    protected override void OnStop() => Light(0);

    void Light(int count)
    {
        var colors = ZList<Vector3>.Rent(Colors);
        for (var i = 0; i < count; i++)
            colors.Add(i == 1 ? new(Look.colour.R, Look.colour.G, Look.colour.B) : default);
        if ((Look.affectRangeFlag & RightHand) != 0)
            Host!.SetAttr(EAttrModelType.EModelCMountWeaponRColor, colors);
        if ((Look.affectRangeFlag & LeftHand) != 0)
            Host!.SetAttr(EAttrModelType.EModelCMountWeaponLColor, colors);
        ZList<Vector3>.Return(ref colors!);
    }
}
