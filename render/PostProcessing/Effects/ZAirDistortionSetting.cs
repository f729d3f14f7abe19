namespace Halvor.Rendering;

/// <summary>The ways to distort the air, by the number of their <see cref="WarpType"/>.</summary>
[Serializable]
public sealed class ZAirDistortionSetting
{
    public ZAirDistortionData?[] airDistortionDatas = [];
}
