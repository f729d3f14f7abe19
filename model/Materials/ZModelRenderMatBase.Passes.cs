/*
 * Decides which shader passes and keywords are on for the materials of a model. The setters write
 * their shader values, note their part in three bit fields and two half-way flags, and then call
 * UpdateRenderMatPass, UpdateRenderMatKeyword or both. Those two work out the whole result from
 * the fields and RenderLod, so they can be run again at any time, which Switch and ResetSwitchMat
 * rely on for materials that come in later. A field changed without the matching update leaves the
 * materials showing the old result.
 */
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

// Which passes and keywords are on follows from what the model is going through.
partial class ZModelRenderMatBase
{
    [Flags]
    enum EModelRenderState : uint { Disappear = 1, Dissolution = 2, FX = 4, DarkShadow = 8, HomeOutline = 16, Mix = 32 }

    /// <summary>
    /// The bits name passes that were closed on request: a set bit means off, so the zero default
    /// leaves all of them open.
    /// </summary>
    [Flags]
    enum EModelRenderPass : uint { Outline = 2, Rim = 4, ShadowCaster = 8, CustomShadowCaster = 16, Brow = 32 }

    [Flags]
    enum EModelRenderKeyword : uint { Clip = 1, BottomClip = 2, Effect = 4 }

    EModelRenderState curRenderStateExcute_;
    EModelRenderPass curRenderPassClose_;
    EModelRenderKeyword curRenderKeyword_;
    bool isHalfFaded, isHalfDissolved;

    /// <summary>All that decides on passes and keywords. A fade takes many steps, of which few change any of it.</summary>
    (EModelRenderState, EModelRenderPass, EModelRenderKeyword, bool, bool) Switches => (curRenderStateExcute_, curRenderPassClose_, curRenderKeyword_, isHalfFaded, isHalfDissolved);

    public void SetMix(bool isMix)
    {
        var before = curRenderStateExcute_;
        Set(EModelRenderState.Mix, isMix);
        // Mix has no part in the keywords, so passes alone are worked out again.
        if (curRenderStateExcute_ != before)
            UpdateRenderMatPass();
    }

    /// <param name="power">1 shows all, 0 nothing</param>
    public void SetDisappear(float power)
    {
        // Taken before any field changes. A step from 0.8 to 0.7 leaves the tuple equal and ends
        // after writing Clip; a step to 0.5 flips isHalfFaded and goes on.
        var before = Switches;
        foreach (var mat in Mats)
            mat.SetFloat(ZShaderParam.Clip, power);
        isHalfFaded = power <= 0.5f;
        var isWhole = Mathf.Approximately(power, 1);
        // Anything but 1 counts, so at 0.9 the rim and shadow passes are already off.
        Set(EModelRenderState.Disappear, !isWhole);
        Set(EModelRenderKeyword.Clip, !isWhole);
        Set(EModelRenderPass.ShadowCaster, Mathf.Approximately(power, 0));
        if (Switches == before)
            return;
        UpdateRenderMatPass();
        UpdateRenderMatKeyword();
    }

    public void SetDissolution(float power, Color color)
    {
        foreach (var mat in Mats)
            mat.SetColor(ZShaderParam.DissolutionColor, color);
        SetDissolution(power);
    }

    public void SetDissolution(float power)
    {
        const float least = 0.01f;
        // Below 0.01 the body counts as whole, though the value itself is still written.
        var isOn = power >= least;
        var before = Switches;
        // The keyword is written on every step, outside the Switches check, because SetBreak turns
        // the same one on and off.
        foreach (var mat in Mats)
        {
            mat.SetFloat(ZShaderParam.DissolutionValue, power);
            // Bodies that burst use it too.
            SwitchKeyword(mat, ZShaderParam.DissolutionOn, isOn);
        }
        isHalfDissolved = power >= 0.5f;
        Set(EModelRenderState.Dissolution, isOn);
        if (Switches != before)
            UpdateRenderMatPass();
    }

    /// <summary>Its lamps, and what of it glows.</summary>
    public void SetHomeVolumeLight(bool on)
    {
        // Without a scene node neither lamps nor glow change. Otherwise only the alpha of the
        // emission colour is set, so its tint survives.
        if (ZModelScenode is not { } body)
            return;
        body.SetHomeVolumeLight(on);
        foreach (var mat in Mats)
            if (mat.Has(ZShaderParam.EmissionColor))
                mat.SetColor(ZShaderParam.EmissionColor, mat.GetColor(ZShaderParam.EmissionColor) with { A = on ? 1 : 0 });
    }

    public void SetHomeOutline(bool on, Vector4 value)
    {
        Set(EModelRenderState.HomeOutline, on);
        foreach (var mat in Mats)
        {
            mat.SetVector(ZShaderParam.HOME_OutlineColor, value);
            mat.SetFloat(ZShaderParam.HOME_IsSelecting, on ? 1 : 0);
        }
        UpdateRenderMatPass();
    }

    /// <summary>The flash of a hit.</summary>
    public void SetBehit(float power, float width, Color color1, Color color2)
    {
        foreach (var mat in Mats)
        {
            mat.SetFloat(ZShaderParam.Behit, power);
            mat.SetFloat(ZShaderParam.BehitLineWidth, width);
            mat.SetColor(ZShaderParam.BehitColor, color1);
            mat.SetColor(ZShaderParam.BehitOutLineColor, color2);
        }
        // While the model is clipped this bit stays noted but has no keyword; it takes effect once
        // the clipping ends.
        Set(EModelRenderKeyword.Effect, !Mathf.Approximately(power, 0));
        UpdateRenderMatPass();
        UpdateRenderMatKeyword();
    }

    public void SetBottomClip(Vector4 value)
    {
        SetV4ParamById(ZShaderParam.ClipValue, value);
        // Only W decides whether the clip is on; X, Y and Z merely reach the shader.
        Set(EModelRenderKeyword.BottomClip, !Mathf.Approximately(value.W, ZShaderParam.DEFAULT_CLIP_DATA.W));
        UpdateRenderMatKeyword();
    }

    public void SetOutlinePass(bool value) => OpenPass(EModelRenderPass.Outline, value);
    public void SetBrowOutlinePass(bool value) => OpenPass(EModelRenderPass.Brow, value);
    public void SetCreatureRimPass(bool value) => OpenPass(EModelRenderPass.Rim, value);
    public void SetShadowCaster(bool value) => OpenPass(EModelRenderPass.ShadowCaster, value);
    public void SetCustomShadowCaster(bool value) => OpenPass(EModelRenderPass.CustomShadowCaster, value);

    public void UpdateRenderMatPass()
    {
        var (state, closed) = (curRenderStateExcute_, curRenderPassClose_);
        var isHidden = (state & (EModelRenderState.Disappear | EModelRenderState.Dissolution)) != 0;
        // The && parts bind before the ||, so Mix forces the outline even on a model that is
        // fading, dissolving, in dark shadow or has its outline closed.
        var hasOutline = !isHidden && (state & EModelRenderState.DarkShadow) == 0 && (closed & EModelRenderPass.Outline) == 0 || (state & EModelRenderState.Mix) != 0;
        var hasRim = !isHidden && (closed & EModelRenderPass.Rim) == 0;
        var culled = RenderLod < EModelLod.ELod1 ? ZShaderParam.CullBack : ZShaderParam.CullFront;
        foreach (var mat in Mats)
        {
            mat.SetPassEnabled(ZShaderParam.HOME_OUTLINE, (state & EModelRenderState.HomeOutline) != 0);
            mat.SetPassEnabled(ZShaderParam.OUT_LINE, hasOutline);
            mat.SetFloat(ZShaderParam.OutlineCulllRef, culled);
            mat.SetPassEnabled(ZShaderParam.FACE_OUT_LINE, hasOutline);
            mat.SetPassEnabled(ZShaderParam.HAIR_OUT_LINE, hasOutline);
            mat.SetPassEnabled(ZShaderParam.Normal_Outline, hasOutline);
            mat.SetPassEnabled(ZShaderParam.CREATURE_RIM, hasRim);
            mat.SetPassEnabled(ZShaderParam.SHADOW_CASTER, (state & EModelRenderState.Disappear) == 0 && (closed & EModelRenderPass.ShadowCaster) == 0);
            // Follows the rim: closing Rim closes this pass too, whatever its own bit says.
            mat.SetPassEnabled(ZShaderParam.CURSTOM_SHADOW_CASTER, hasRim && (closed & EModelRenderPass.CustomShadowCaster) == 0);
            mat.SetPassEnabled(ZShaderParam.SHADOW_OFFSET, !isHidden);
            mat.SetPassEnabled(ZShaderParam.CreatureBrow, !isHidden && (closed & EModelRenderPass.Brow) == 0);
            // Motion goes on until half way: a fade at 0.6 still has it, at 0.5 not; a dissolution
            // at 0.4 has it, at 0.5 not. Either one can stop it.
            var moves = ((state & EModelRenderState.Disappear) == 0 || !isHalfFaded) && ((state & EModelRenderState.Dissolution) == 0 || !isHalfDissolved);
            mat.SetPassEnabled(ZShaderParam.MOTION_VECTOR, moves);
            mat.SetPassEnabled(ZShaderParam.OUTLINEMOTION_VECTOR, moves);
        }
    }

    /// <summary>Clipping wins over effects.</summary>
    public void UpdateRenderMatKeyword()
    {
        // Fading and the bottom clip share one keyword, so ending one leaves it on while the other
        // lasts.
        var isClipped = (curRenderKeyword_ & (EModelRenderKeyword.Clip | EModelRenderKeyword.BottomClip)) != 0;
        foreach (var mat in Mats)
        {
            SwitchKeyword(mat, ZShaderParam.ClipOn, isClipped);
            SwitchKeyword(mat, ZShaderParam.CREATURE_EFFECT_ON, !isClipped && (curRenderKeyword_ & EModelRenderKeyword.Effect) != 0);
        }
    }

    void OpenPass(EModelRenderPass pass, bool value)
    {
        // Inverted, as the field holds what is closed: true clears the bit.
        Set(pass, !value);
        UpdateRenderMatPass();
    }

    void Set(EModelRenderState state, bool on) => curRenderStateExcute_ = on ? curRenderStateExcute_ | state : curRenderStateExcute_ & ~state;
    void Set(EModelRenderPass closed, bool on) => curRenderPassClose_ = on ? curRenderPassClose_ | closed : curRenderPassClose_ & ~closed;
    void Set(EModelRenderKeyword keyword, bool on) => curRenderKeyword_ = on ? curRenderKeyword_ | keyword : curRenderKeyword_ & ~keyword;

    private protected static void SwitchKeyword(Material mat, string keyword, bool on)
    {
        if (on)
            mat.EnableKeyword(keyword);
        else
            mat.DisableKeyword(keyword);
    }
}
