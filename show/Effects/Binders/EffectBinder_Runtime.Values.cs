using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

// Values of single effects. What else a renderer was told stays.
partial class EffectBinder_Runtime
{
    const int MostSectors = 12;

    static readonly int positionId = Shader.PropertyId("_EffectPositonWS"), clipId = Shader.PropertyId("_Clip"),
        dissolutionId = Shader.PropertyId("_Dissolution"), dissolutionColorId = Shader.PropertyId("_DissolutionColor01"),
        baseColorId = Shader.PropertyId("_BaseColor"), centerLineColorId = Shader.PropertyId("_CenterLineColor"), fadeId = Shader.PropertyId("_WarningFade"),
        parametersId = Shader.PropertyId("_WarmingParms"), flagsId = Shader.PropertyId("_WarmingFlag"), grayId = Shader.PropertyId("_GrayWeight"),
        mainColorId = Shader.PropertyId("_MainColor"), dotSpeedId = Shader.PropertyId("_DottedLineSpeed"), lineScaleId = Shader.PropertyId("_LineScale"),
        overlayId = Shader.PropertyId("_OverlayColor"), overlayLineId = Shader.PropertyId("_OverlayLineColor"), centerId = Shader.PropertyId("_CenterPos"),
        lineColorId = Shader.PropertyId("_BaseColorLineColor"), lineWidthId = Shader.PropertyId("_BaseLineScale"), placeId = Shader.PropertyId("_RotationMatrix");

    public void SetAlpha(float alpha) => Set(Mathf.Clamp01(alpha), static (values, _, alpha) => values.SetFloat(clipId, alpha));

    public void SetDissolution(float power, Color color) => Set((power, color), static (values, _, edge) =>
    {
        values.SetFloat(dissolutionId, edge.power);
        values.SetColor(dissolutionColorId, edge.color);
    });

    public void SetWarningEffectColor(Color color) => Set(color, static (values, _, color) => values.SetColor(baseColorId, color));
    public void SetSelectEffectColor(Color color) => Set(color, static (values, _, color) => values.SetColor(centerLineColorId, color));
    public void SetWarningAlpha(float alpha) => Set(alpha, static (values, _, alpha) => values.SetFloat(fadeId, alpha));
    public void SetGrayWeight(float weight) => Set(weight, static (values, _, weight) => values.SetFloat(grayId, weight));

    /// <summary>All other values of the renderers are forgotten.</summary>
    public void SetAllColor(Color color) => Set(color, static (values, _, color) => values.SetColor(mainColorId, color), false);

    /// <summary>How much of the area is filled.</summary>
    public void SetWarningOverlayPercent(WarningEffectDataShare data, float percent)
    {
        if (data.WarningType is 0 or 1)
            Set((data, percent), static (values, _, area) => values.SetVector(parametersId, area.data.WarningType == 0
                ? new Vector4(1, 1, area.percent, 0) : new Vector4(area.data.SectorNum, 1 - area.data.SectorRange, area.percent, 0)));
    }

    public void SetWarningParam(WarningEffectDataShare data) => Set(data, static (values, renderer, data) =>
    {
        if (data.LineType == 1)
        {
            values.SetFloat(dotSpeedId, data.Speed);
            values.SetFloat(lineScaleId, data.Separation);
        }
        values.SetColor(overlayId, data.OverlayColor);
        values.SetColor(overlayLineId, data.OverlayLineColor);
        if (data.WarningType == 1)
        {
            if (data.SectorNum > 0)
            {
                Span<float> flags = stackalloc float[MostSectors];
                flags.Clear();
                flags[..Math.Min(data.SectorNum, MostSectors)].Fill(1);
                values.SetVector(parametersId, new Vector4(data.SectorNum, 1 - data.SectorRange, 0, 0));
                values.SetFloats(flagsId, flags);
            }
            values.SetFloat(centerId, data.CircleRange);
            values.SetColor(centerLineColorId, data.CenterLineColor);
        }
        else if (data.WarningType == 0)
            values.SetVector(parametersId, new Vector4(1, 1, 0, 0));
        values.SetColor(baseColorId, data.WarningColor);
        values.SetColor(lineColorId, data.WarningLineColor);
        values.SetFloat(lineWidthId, data.LineWidth);
        values.SetMatrix(placeId, Matrix4x4.Trs(renderer.Transform.Position, renderer.Transform.Rotation, Vector3.One));
    });

    void setRootPositionWS(Vector3 position) => Set(position, static (values, _, at) => values.SetVector(positionId, new Vector4(at.X, at.Y, at.Z, 0)));

    static bool checkRenderer(Renderer? renderer) => renderer && renderer!.SharedMaterial is { } material && material;

    void Set<T>(T value, Action<MaterialPropertyBlock, Renderer, T> write, bool keepOthers = true)
    {
        var block = ZMaterialPropertyBlock.Rent();
        foreach (var renderer in rendererList_)
        {
            if (!checkRenderer(renderer))
                continue;
            if (keepOthers)
                renderer!.GetPropertyBlock(block.Mpb);
            write(block.Mpb, renderer!, value);
            renderer!.SetPropertyBlock(block.Mpb);
            block.Clear();
        }
        ZMaterialPropertyBlock.Return(ref block!);
    }
}
