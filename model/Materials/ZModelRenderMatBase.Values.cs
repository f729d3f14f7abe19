/*
 * Hands plain values to the shader, each setter looping over Mats, or over the slots when an index
 * matters. SetV4ParamById and SetFloatParamById do this for a single property, and the short
 * setters only name the property. Several longer ones write a group of values together with the
 * keyword that turns the effect on. SetDarkShadow and RefreshOutline also change the render state,
 * so the passes are worked out again from there. Some properties, such as the stencil and outline
 * values, are shared by several setters, and the last call decides.
 */
using DAraz.Pool.Collections;
using Halvor.Rendering;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

// Plain values of the shader, written to all materials of the renderer.
partial class ZModelRenderMatBase
{
    public void SetV4ParamById(int id, Vector4 value)
    {
        foreach (var mat in Mats)
            mat.SetVector(id, value);
    }

    public void SetFloatParamById(int id, float value)
    {
        foreach (var mat in Mats)
            mat.SetFloat(id, value);
    }

    public void SetMaterialValue(float value, int shaderID) => SetFloatParamById(shaderID, value);
    public void SetMaterialValue(Color value, int shaderID) => SetV4ParamById(shaderID, value);

    /// <param name="index">the slot; nothing happens if there is none</param>
    public void SetMaterialValue(Vector4 value, int shaderID, int index)
    {
        // The cast turns -1 into 4294967295, so one comparison rejects negative and too large
        // slots alike.
        if ((uint)index < (uint)renderSharedMaterials_.Length && renderSharedMaterials_[index] is { } mat && mat)
            mat.SetVector(shaderID, value);
    }

    public void SetKeyWord(string key, bool value)
    {
        foreach (var mat in Mats)
            SwitchKeyword(mat, key, value);
    }

    /// <param name="index">-1 for all materials</param>
    public void SetTexture(int id, Texture? texture, int index = -1)
    {
        // Goes over the slots rather than Mats because index must match the slot; an index past
        // the end changes nothing. A null texture is passed on, which ResetOriginTexture uses to
        // clear the noise.
        for (var i = 0; i < renderSharedMaterials_.Length; i++)
            if ((index < 0 || index == i) && renderSharedMaterials_[i] is { } mat && mat)
                mat.SetTexture(id, texture);
    }

    public void SetTextures(ReadOnlySpan<int> ids, ReadOnlySpan<Texture2D?> textures)
    {
        // The textures set the count, so ids must be at least as long or the indexing throws.
        for (var i = 0; i < textures.Length; i++)
            SetTexture(ids[i], textures[i]);
    }

    public void SetBodyMiddle(Vector4 value) => SetV4ParamById(ZShaderParam.BodyMiddle, value);
    public void SetDiePier(Vector4 value) => SetV4ParamById(ZShaderParam.Diepiercing, value);
    public void SetDiePier2(Vector4 value) => SetV4ParamById(ZShaderParam.Diepiercing2, value);
    public void SetFixedLight(Vector4 lightParams) => SetV4ParamById(ZShaderParam.CameraLightParm, lightParams);
    public void SetGlobalOutLineWeight(float outlineWidth) => SetFloatParamById(ZShaderParam.OutLineWeight, outlineWidth);
    public void SetRaiseHeight(float value) => SetFloatParamById(ZShaderParam.RaiseHeight, value);
    public void SetMountScale(float value) => SetFloatParamById(ZShaderParam.ModelScale, value);
    public void SetBossDissolution(float power) => SetFloatParamById(ZShaderParam.BOSS_DisslutionIntensity, power);
    public void SetCreatureRimWidth(float value) => SetFloatParamById(ZShaderParam.PostRimWidth, value);

    public void SetBreak(float time, Color color, float offset)
    {
        foreach (var mat in Mats)
        {
            mat.SetFloat(ZShaderParam.BreakProgressID, time);
            mat.SetColor(ZShaderParam.BreakColorID, color);
            mat.SetFloat(ZShaderParam.BreakOffsetID, offset);
            // This keyword is shared with SetDissolution, so the later of the two calls decides
            // it; a time of 0 turns it off.
            SwitchKeyword(mat, ZShaderParam.DissolutionOn, !Mathf.Approximately(time, 0));
        }
    }

    /// <param name="range">how much of the body is stone</param>
    /// <param name="matCapColor">of the light on it, with its strength</param>
    public void SetStone(float range, Color color, Color matCapColor, float matCapIntensity)
    {
        foreach (var mat in Mats)
        {
            // At 0 the keyword goes off, but the values below are written all the same.
            SwitchKeyword(mat, ZShaderParam.StoneOn, range > 0);
            mat.SetFloat(ZShaderParam.StoneRange, range);
            mat.SetVector(ZShaderParam.StoneColor, color);
            mat.SetVector(ZShaderParam._MatCapColor, matCapColor);
            mat.SetFloat(ZShaderParam.MatCapItensity, matCapIntensity);
        }
    }

    /// <summary>What an element does to a body that it holds.</summary>
    public void SetAbnormal(ZElementEffectData? data, int type)
    {
        // Null leaves the materials as they are, keyword included; to turn the effect off, pass
        // data with a type of 0.
        if (data == null)
            return;
        foreach (var mat in Mats)
        {
            SwitchKeyword(mat, ZGlobalSkillElementSettings.ActiveKey, type != 0);
            mat.SetColor(ZShaderParam.ElementColor, data.ElementColor);
            // Black takes the place of a missing texture, so the one of an earlier element does
            // not stay.
            mat.SetTexture(ZShaderParam.ElementTex, data.ElementTex ?? Texture2D.Black);
            mat.SetVector(ZShaderParam.ElementTexST, data.ElemenTex_ST);
            mat.SetVector(ZShaderParam.ElementParms, data.ElementParms);
        }
    }

    public void SetFresnel(float mode, float width)
    {
        SetFloatParamById(ZShaderParam.FRESNEL_MODE, mode);
        SetFloatParamById(ZShaderParam.FRESNEL_WIDTH, width);
    }

    public void SetFresnelEffect(float isEnabled, Color color, Vector4 effect)
    {
        SetFloatParamById(ZShaderParam.FRESNEL_USE, isEnabled);
        foreach (var mat in Mats)
            mat.SetColor(ZShaderParam.FRESNEL_COLOR, color);
        SetV4ParamById(ZShaderParam.FRESNEL_PARAMS, effect);
    }

    public void SetCharacterGhost(Vector4 ghostDir, Color ghostColor)
    {
        foreach (var mat in Mats)
        {
            // W is the switch: above 0 turns the ghost on, and the same vector still goes to the
            // shader whole.
            SwitchKeyword(mat, ZShaderParam.GhostOn, ghostDir.W > 0);
            mat.SetVector(ZShaderParam.CHA_GHOSTDIR, ghostDir);
            mat.SetColor(ZShaderParam.CHA_GHOSTCOLOR, ghostColor);
        }
    }

    /// <summary>A body that glows from the feet up while it gathers speed.</summary>
    public void SetRunningMatBrightness(bool isOpen, float power, float height, bool isBreath)
    {
        SetFloatParamById(ZShaderParam.RunningOn, isOpen ? 1 : 0);
        // Switching off writes the flag alone; brightness, height and breath keep their last
        // values.
        if (!isOpen)
            return;
        SetFloatParamById(ZShaderParam.RunningBrightness, power);
        SetFloatParamById(ZShaderParam.RunningHeight, height);
        SetFloatParamById(ZShaderParam.RunningBreath, isBreath ? 1 : 0);
    }

    public void SetResonance(bool isOn, float value, Color color, Color outlineColor, float clip, float scale)
    {
        foreach (var mat in Mats)
        {
            SwitchKeyword(mat, ZShaderParam.ResonanceOn, isOn);
            mat.SetFloat(ZShaderParam.ResonanceDynamicControl, value);
            mat.SetColor(ZShaderParam.ResonanceColor, color);
            mat.SetColor(ZShaderParam.ResonanceOutlineColor, outlineColor);
            mat.SetFloat(ZShaderParam.ResonanceClip, clip);
            mat.SetFloat(ZShaderParam.ResonanceScale, scale);
        }
    }

    public void SetDarkShadow(ModelDarkShadowData data)
    {
        foreach (var mat in Mats)
        {
            mat.SetColor(ZShaderParam.DarkShadow, data.DarkShadow);
            mat.SetColor(ZShaderParam.ShadowColorRed0, data.ShadowColorRed);
            mat.SetColor(ZShaderParam.ShadowColorGreen0, data.ShadowColorGreen);
            mat.SetColor(ZShaderParam.ShadowColorBlue0, data.ShadowColorBlue);
            mat.SetColor(ZShaderParam.ShadowColorBlack0, data.ShadowColorBlack);
            mat.SetFloat(ZShaderParam.RimWidthMobile, 0);
            mat.SetVector(ZShaderParam.RimColor, data.RimColor);
        }
        SetFresnelEffect(data.FresnelEnabled ? 1 : 0, data.FresnelColor, data.FresnelParams);
        // Inverted: the state is set when the outline is not to be open, and UpdateRenderMatPass
        // then shuts the outline passes unless Mix is on.
        Set(EModelRenderState.DarkShadow, !data.IsOpenOutline);
        UpdateRenderMatPass();
    }

    /// <param name="isDecal">one of the two stickers of a face, else the other</param>
    public void SetFaceHandleData(in ModelFaceHandleData data, bool isDecal)
    {
        // A zero Param keeps the sticker's last vector, while the flip is written in both cases.
        SetColorUnlessZero(isDecal ? ZShaderParam.Feature3Vector : ZShaderParam.FeatureVector, data.Param);
        SetFloatParamById(isDecal ? ZShaderParam.OpenFeature3Flip : ZShaderParam.OpenFeatureFlip, data.OpenFlip ? 1 : 0);
    }

    public void SetBodyPartState(ZList<Vector4> partStateList)
    {
        // A new array is built from the list for each material, so the list must not be null.
        foreach (var mat in Mats)
            mat.SetVectors(ZShaderParam.PartGroup, [.. partStateList]);
    }

    public void RefreshOutline(in ModelOutlineData data)
    {
        // Data that was not initialised resets the effect: Mix off, power and width 0, white
        // colours, the default rim width and no fresnel. SetBehit works the passes and keywords
        // out itself, so nothing more is needed after it.
        SetMix(data.IsInit && data.IsMix);
        if (data.IsInit)
            SetBehit(data.Power, data.Power2, data.Color, data.Color2);
        else
            SetBehit(0, 0, Color.White, Color.White);
        SetCreatureRimWidth(data.IsInit ? data.Power3 : ZShaderParam.DEFAULT_RIM_WIDTH);
        SetFresnel(data.IsInit ? data.FresnelMode : 0, data.IsInit ? data.FresnelWidth : 0);
    }

    /// <summary>
    /// Writes the number alone: the Effect keyword stays as the last SetBehit left it, so
    /// RefreshOutline has to come first for a flash that was off.
    /// </summary>
    public void RefreshOutlinePower(in ModelOutlineData data) => SetFloatParamById(ZShaderParam.Behit, data.IsInit ? data.Power : 0);

    /// <summary>A line around the whole figure.</summary>
    public void SetOutlineMatData(in ModelOutlineShapeComponent data)
    {
        // Closing writes the defaults back instead of skipping, as the materials still hold the
        // weight and colour of the open line.
        foreach (var mat in Mats)
        {
            mat.SetFloat(ZShaderParam.StencilRef, ZShaderParam.DEFAULT_STENCIL);
            mat.SetFloat(ZShaderParam.OutlineCompFunc, data.Open ? ZShaderParam.CreatureOutlineColorCompFunc : ZShaderParam.DEFAULT_STENCIL_COMP);
            mat.SetFloat(ZShaderParam.OutLineWeight, data.Open ? data.Weight : ZShaderParam.DEFAULT_OUTLINE_WEIGHT);
            mat.SetVector(ZShaderParam.OutLineColor, data.Open ? data.Color : (Vector4)ZShaderParam.DEFAULT_OUTLINE_COLOR);
        }
    }

    public void SetStencilParam(int value, int compareFunction, int tag)
    {
        const int lastSolid = 2449;
        foreach (var mat in Mats)
        {
            SetStencil(mat, value, compareFunction);
            // Only queues up to 2449 move: 2000 with tag 1 goes to StencilMidde, 3000 stays where
            // it is. A tag other than 1 and 3 means StencilFront.
            if (mat.RenderQueue <= lastSolid)
                mat.RenderQueue = tag switch { 3 => ZShaderParam.StencilBack, 1 => ZShaderParam.StencilMidde, _ => ZShaderParam.StencilFront };
        }
    }

    public void SetBrowOutlineParam(bool value)
    {
        // False writes the defaults, which also replaces what SetStencilParam had set.
        foreach (var mat in Mats)
            SetStencil(mat, value ? ZShaderParam.CreatureBrowOutlineHairStencilRef : ZShaderParam.DEFAULT_STENCIL,
                value ? ZShaderParam.CreatureBrowOutlineHairCompFunc : ZShaderParam.DEFAULT_STENCIL_COMP);
    }

    /// <summary>
    /// Body and outline get the same comparison, so an OutlineCompFunc from SetOutlineMatData is
    /// overwritten here.
    /// </summary>
    static void SetStencil(Material mat, int value, int compareFunction)
    {
        mat.SetInt(ZShaderParam.StencilRef, value);
        mat.SetInt(ZShaderParam.CompFunc, compareFunction);
        mat.SetInt(ZShaderParam.OutlineCompFunc, compareFunction);
    }
}
