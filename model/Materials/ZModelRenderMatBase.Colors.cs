/*
 * Writes the colours of skin, face, eyes, hair, garments and mounts to the materials of a
 * renderer. For single colours and dyes a zero value is skipped, by SetColorUnlessZero or a check
 * in the setter. Garment dyes land in Base_Color at a place worked out from group and dye, while
 * mounts use the first group alone and may also raise an intensity beside the colour. That raise
 * is remembered in brightened, so that a later, darker dye can put the intensity back.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;

namespace Orvex.ZGame;

// Dyes come in groups of four, one group for each garment. A colour of nothing but zeros leaves what is there.
partial class ZModelRenderMatBase
{
    const int InGroup = 4;

    /// <summary>A bit for each dye that raised its intensity.</summary>
    int brightened;

    public void SetSkinColor(Vector4 value) => SetColorUnlessZero(ZShaderParam.SkinColor, value);
    public void SetFaceSkinColor(Vector4 value) => SetColorUnlessZero(ZShaderParam.FaceSkinColor, value);
    public void SetLashColor(Vector4 value) => SetColorUnlessZero(ZShaderParam.LashColor, value);
    public void SetBeardColor(Vector4 value) => SetColorUnlessZero(ZShaderParam.BeardColor, value);
    public void SetBrowColor(Vector4 value) => SetColorUnlessZero(ZShaderParam.BrowColor, value);
    /// <summary>
    /// Here index is the shader property itself, whereas SetFeatureColor uses its index to look the
    /// property up.
    /// </summary>
    public void SetLEyeColor(Vector4 value, int index) => SetColorUnlessZero(index, value);
    public void SetREyeColor(Vector4 value, int index) => SetColorUnlessZero(index, value);
    public void SetFeatureColor(Vector4 value, int index) => SetColorUnlessZero(ZShaderParam.Feature_Color[index], value);

    /// <param name="value">the four dyes stand behind the main colour, which counts for mounts only</param>
    /// <param name="index">the group, by garment</param>
    public void SetCombineEquipColor(ZList<Vector3>? value, int index)
    {
        // Starts at 1 to pass over the main colour. A list of three sets dyes 1 and 2, a null or
        // one-entry list sets none, and entries past the fifth are ignored.
        for (var i = 1; i < Math.Min(value?.Count ?? 0, InGroup + 1); i++)
            if (value![i] != Vector3.Zero)
                SetDye(index, i, value[i]);
    }

    /// <summary>The same, but no dye is brighter than white.</summary>
    public void SetBodyCombineEquipColor(ZList<Vector3>? value, int index)
    {
        for (var i = 1; i < Math.Min(value?.Count ?? 0, InGroup + 1); i++)
            if (value![i] != Vector3.Zero)
                SetDye(index, i, (Vector3)ZShaderUtil.SplitMountHDRColor(value[i]));
    }

    /// <summary>The same. Black that is opaque takes a dye away.</summary>
    public void SetBaseColor(ReadOnlySpan<Vector4> value, int index)
    {
        // The check looks at all four components but the alpha is not written: (0, 0, 0, 1) gets
        // through and writes black, (0, 0, 0, 0) leaves the dye as it was.
        for (var i = 1; i < Math.Min(value.Length, InGroup + 1); i++)
            if (value[i] != Vector4.Zero)
                SetDye(index, i, (Vector3)ZShaderUtil.SplitMountHDRColor((Vector3)value[i]));
    }

    public void SetHeadBaseColor(ReadOnlySpan<Vector4> value, int index)
    {
        // Unlike SetBaseColor, this writes the value whole, with its alpha and without a split.
        for (var i = 1; i < Math.Min(value.Length, InGroup + 1); i++)
            if (value[i] != Vector4.Zero)
                foreach (var mat in Mats)
                    mat.SetVector(ZShaderParam.Base_Color[index * InGroup + i - 1], value[i]);
    }

    public void SetBaseColorIntensityGroup(Vector4 value, int index)
    {
        foreach (var mat in Mats)
            mat.SetVector(ZShaderParam.Base_ColorIntensityGroup[index], value);
    }

    /// <summary>Colours brighter than white glow by their intensity.</summary>
    public void SetMountColor(ZList<Vector3>? value)
    {
        if (value is not { Count: > 0 })
            return;
        if (value[0] != Vector3.Zero)
            SetV4ParamById(ZShaderParam.Main_Color[0], value[0]);
        for (var i = 0; i < Math.Min(value.Count - 1, InGroup); i++)
            if (value[i + 1] is var color && color != Vector3.Zero)
                SetMountColor(i, color);
    }

    /// <summary>
    /// A bright colour is split into a colour and an exponent W, and the intensity becomes 2 to the
    /// power W, so W = 2 gives 4. Materials without the intensity property get the colour unsplit,
    /// as they could not make up for the lost brightness.
    /// </summary>
    void SetMountColor(int dye, Vector3 color)
    {
        var intensity = ZShaderParam.Base_ColorIntensity[dye];
        var split = ZShaderUtil.SplitMountHDRColor(color);
        // Each dye has its own bit, dye 2 the mask 4. An intensity goes back to the origin's
        // value, or to 1 without an origin, only if this method had raised it.
        var (isBright, wasBright) = (split.W > 0, (brightened & 1 << dye) != 0);
        for (var slot = 0; slot < renderSharedMaterials_.Length; slot++)
        {
            if (renderSharedMaterials_[slot] is not { } mat || !mat)
                continue;
            var glows = mat.Has(intensity);
            mat.SetVector(ZShaderParam.Base_Color[dye], glows ? (Vector3)split : color);
            if (glows && isBright)
                mat.SetFloat(intensity, MathF.Pow(2, split.W));
            else if (glows && wasBright)
                mat.SetFloat(intensity, originMats_[slot] is { } origin && origin ? origin.GetFloat(intensity) : 1);
        }
        brightened = isBright ? brightened | 1 << dye : brightened & ~(1 << dye);
    }

    public void SetMountColorIntensity(Vector4 value)
    {
        foreach (var mat in Mats)
            for (var i = 0; i < InGroup; i++)
                mat.SetFloat(ZShaderParam.Base_ColorIntensity[i], value[i]);
    }

    /// <summary>Splits colours that are on the materials already.</summary>
    public void SplitMountHDRColor()
    {
        // Channels at or below 1 need no split, so a colour like (1, 0.5, 0) is left alone with
        // its intensity.
        foreach (var mat in Mats)
            for (var i = 0; i < InGroup; i++)
                if (mat.Has(ZShaderParam.Base_Color[i]) && mat.GetVector(ZShaderParam.Base_Color[i]) is var color && MathF.Max(color.X, MathF.Max(color.Y, color.Z)) > 1)
                {
                    var split = ZShaderUtil.SplitMountHDRColor((Vector3)color);
                    mat.SetVector(ZShaderParam.Base_Color[i], new Vector4(split.X, split.Y, split.Z, 1));
                    if (mat.Has(ZShaderParam.Base_ColorIntensity[i]))
                        mat.SetFloat(ZShaderParam.Base_ColorIntensity[i], MathF.Pow(2, split.W));
                }
    }

    public void ResetMountColor()
    {
        // Writes to the copies in originModelMats_, not to materials switched in over them; a slot
        // without a live origin or without a copy is skipped.
        for (var slot = 0; slot < originMats_.Length; slot++)
            if (originMats_[slot] is { } origin && origin && originModelMats_[slot] is { Mat: { } copy })
                for (var i = 0; i < InGroup; i++)
                    if (origin.Has(ZShaderParam.Base_Color[i]))
                    {
                        copy.SetVector(ZShaderParam.Base_Color[i], origin.GetVector(ZShaderParam.Base_Color[i]));
                        copy.SetFloat(ZShaderParam.Base_ColorIntensity[i], origin.GetFloat(ZShaderParam.Base_ColorIntensity[i]));
                    }
    }

    public void SetLEyeArrColor(ZList<Vector3>? value) => SetEyeColors(ZShaderParam.LEyeArrColor, value);
    public void SetREyeArrColor(ZList<Vector3>? value) => SetEyeColors(ZShaderParam.REyeArrColor, value);

    public void SetHairGradientColor(in ModelHairMatData data)
    {
        SetFloatParamById(ZShaderParam.OpenAddColor, data.OpenHairColorGradient);
        SetFloatParamById(ZShaderParam.AddColorExp, data.AddColorExp);
        SetColorUnlessZero(ZShaderParam.AddColor, data.AddColor);
    }

    void SetEyeColors(int[] properties, ZList<Vector3>? value)
    {
        // Stops at the shorter of list and property array; a zero entry keeps its place, so later
        // colours do not move up.
        for (var i = 0; i < Math.Min(value?.Count ?? 0, properties.Length); i++)
            SetColorUnlessZero(properties[i], value![i]);
    }

    /// <summary>
    /// Dyes count from 1 here: group 2, dye 3 lands at 2 * 4 + 3 - 1 = 10.
    /// </summary>
    void SetDye(int group, int dye, Vector3 color)
    {
        foreach (var mat in Mats)
            mat.SetVector(ZShaderParam.Base_Color[group * InGroup + dye - 1], color);
    }

    void SetColorUnlessZero(int id, Vector4 value)
    {
        if (value != Vector4.Zero)
            SetV4ParamById(id, value);
    }
}
