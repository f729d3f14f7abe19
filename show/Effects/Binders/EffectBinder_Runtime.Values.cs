/*
 * Writes shader values for an effect's renderers through property blocks, so the materials they
 * share stay unchanged. Each public setter hands its value and a small static writer to Set, which
 * walks rendererList_ with one rented block. Values set earlier under other names survive, except
 * with SetAllColor, which starts from an empty block. All of them are lost when the binder is
 * disabled, because clear removes the blocks.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

// Values of single effects. What else a renderer was told stays.
partial class EffectBinder_Runtime
{
    /// <summary>
    /// Length of the flag array given to the shader. A larger SectorNum still goes whole into the
    /// vector, but only this many flags can be 1.
    /// </summary>
    const int MostSectors = 12;

    public void SetAlpha(float alpha) => Set(Mathf.Clamp01(alpha), static (values, _, alpha) => values.SetFloat(ZShaderParam.Clip, alpha));

    public void SetDissolution(float power, Color color) => Set((power, color), static (values, _, edge) =>
    {
        values.SetFloat(ZShaderParam.DissolutionValue, edge.power);
        values.SetColor(ZShaderParam.DissolutionColor, edge.color);
    });

    public void SetWarningEffectColor(Color color) => Set(color, static (values, _, color) => values.SetColor(ZShaderParam.WarningBaseColor, color));
    public void SetSelectEffectColor(Color color) => Set(color, static (values, _, color) => values.SetColor(ZShaderParam.CenterLineColor, color));
    public void SetWarningAlpha(float alpha) => Set(alpha, static (values, _, alpha) => values.SetFloat(ZShaderParam.WarningFade, alpha));
    public void SetGrayWeight(float weight) => Set(weight, static (values, _, weight) => values.SetFloat(ZShaderParam.GrayWeight, weight));

    /// <summary>All other values of the renderers are forgotten.</summary>
    public void SetAllColor(Color color) => Set(color, static (values, _, color) => values.SetColor(ZShaderParam.MainColor, color), false);

    /// <summary>How much of the area is filled.</summary>
    public void SetWarningOverlayPercent(WarningEffectDataShare data, float percent)
    {
        // Other types write nothing. Type 1 with 3 sectors, a SectorRange of 0.25 and a percent of
        // 0.5 gives (3, 0.75, 0.5, 0); type 0 gives (1, 1, 0.5, 0).
        if (data.WarningType is 0 or 1)
            Set((data, percent), static (values, _, area) => values.SetVector(ZShaderParam.WarmingParms, area.data.WarningType == 0
                ? new Vector4(1, 1, area.percent, 0) : new Vector4(area.data.SectorNum, 1 - area.data.SectorRange, area.percent, 0)));
    }

    /// <summary>
    /// Where this writes WarmingParms its third part is 0, which empties the filled share.
    /// SetWarningOverlayPercent therefore has to come after it, not before.
    /// </summary>
    public void SetWarningParam(WarningEffectDataShare data) => Set(data, static (values, renderer, data) =>
    {
        if (data.LineType == 1)
        {
            values.SetFloat(ZShaderParam.DottedLineSpeed, data.Speed);
            values.SetFloat(ZShaderParam.LineScale, data.Separation);
        }
        values.SetColor(ZShaderParam.OverlayColor, data.OverlayColor);
        values.SetColor(ZShaderParam.OverlayLineColor, data.OverlayLineColor);
        if (data.WarningType == 1)
        {
            // Without sectors, the vector and flags that the renderer already has stay as they
            // are.
            if (data.SectorNum > 0)
            {
                Span<float> flags = stackalloc float[MostSectors];
                flags.Clear();
                // With a SectorNum of 3, the first three flags are 1 and the other nine 0. The
                // array is always sent in full length, so flags of an earlier, larger number do
                // not linger.
                flags[..Math.Min(data.SectorNum, MostSectors)].Fill(1);
                values.SetVector(ZShaderParam.WarmingParms, new Vector4(data.SectorNum, 1 - data.SectorRange, 0, 0));
                values.SetFloats(ZShaderParam.WarmingFlag, flags);
            }
            values.SetFloat(ZShaderParam.CircleRange, data.CircleRange);
            values.SetColor(ZShaderParam.CenterLineColor, data.CenterLineColor);
        }
        else if (data.WarningType == 0)
            values.SetVector(ZShaderParam.WarmingParms, new Vector4(1, 1, 0, 0));
        values.SetColor(ZShaderParam.WarningBaseColor, data.WarningColor);
        values.SetColor(ZShaderParam.WarningBaseLineColor, data.WarningLineColor);
        values.SetFloat(ZShaderParam.LineWidth, data.LineWidth);
        // Taken from the renderer's place and rotation at the moment of the call; when it moves
        // later, the matrix does not follow.
        values.SetMatrix(ZShaderParam.RotationMatrix, Matrix4x4.Trs(renderer.Transform.Position, renderer.Transform.Rotation, Vector3.One));
    });

    void setRootPositionWS(Vector3 position) => Set(position, static (values, _, at) => values.SetVector(ZShaderParam.EffectPositonWS, new Vector4(at.X, at.Y, at.Z, 0)));

    /// <summary>
    /// Tests the renderer before its material, since a destroyed or missing one cannot be asked for
    /// it.
    /// </summary>
    static bool checkRenderer(Renderer? renderer) => renderer && renderer!.SharedMaterial is { } material && material;

    /// <summary>
    /// The value travels as an argument so that the writers can be static and need no closure on
    /// each call.
    /// </summary>
    void Set<T>(T value, Action<MaterialPropertyBlock, Renderer, T> write, bool keepOthers = true)
    {
        var block = ZMaterialPropertyBlock.Rent();
        foreach (var renderer in rendererList_)
        {
            if (!checkRenderer(renderer))
                continue;
            // Setting a block replaces the renderer's whole block, so the present values are read
            // first where they are to be kept.
            if (keepOthers)
                renderer!.GetPropertyBlock(block.Mpb);
            write(block.Mpb, renderer!, value);
            renderer!.SetPropertyBlock(block.Mpb);
            // The block serves the next renderer too, which must not inherit values from this one.
            block.Clear();
        }
        ZMaterialPropertyBlock.Return(ref block!);
    }
}
