/*
 * Spreads one setting over several renderers: a method takes a mask of kinds, walks through
 * Of(type) and makes the matching call on each renderer. Some methods prepare the value first, as
 * SetRaiseHeight does with the pinch and SetAbnormal with the element. Others go straight to one
 * slot of renderers_, which may be empty. The outline refreshes take no values from the caller but
 * read them from the model for each renderer. Attribute watchers and systems are among the
 * callers, so a changed signature or argument order reaches them too.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.ZUi;
using VeltEngine;

namespace Orvex.ZGame;

// What can be said to some kinds of renderers at once, see EModelRenderMask.
partial class RenderCompBase
{
    /// <summary>
    /// The level comes as a plain number and is cast without a check, so callers have to pass one
    /// that EShadowType defines.
    /// </summary>
    public void EnsureShadowCastingMode(int currentLevel, uint type)
    {
        foreach (var mat in Of(type))
            mat.EnsureShadowCastingMode((EShadowType)currentLevel);
    }

    public void SetBodyPartState(ZList<Vector4>? partStateList, uint type)
    {
        // A null or empty list ends here and does not clear states that were sent before.
        if (partStateList is not { Count: > 0 })
            return;
        foreach (var mat in Of(type))
            mat.SetBodyPartState(partStateList);
    }

    /// <summary>
    /// ModelRunningMatDataAttrWatcher fills power from Brightness and height from BrightHeight.
    /// </summary>
    public void SetRunningMatBrightness(bool isOpen, float power, float height, bool isBreath, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetRunningMatBrightness(isOpen, power, height, isBreath);
    }

    public void SetDissolution(float power, Color color, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetDissolution(power, color);
    }

    /// <summary>
    /// Sends the power alone; the overload above is for when the colour changes as well.
    /// </summary>
    public void SetDissolution(float power, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetDissolution(power);
    }

    public void SetCharacterGhost(Vector4 ghostDir, Color ghostColor, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetCharacterGhost(ghostDir, ghostColor);
    }

    /// <param name="abnormalType">the element that holds the body; 0 for none</param>
    public void SetAbnormal(int abnormalType, uint type)
    {
        // Looked up once for the whole loop; each renderer gets both the element and the plain
        // number.
        var element = ElementOf(abnormalType);
        foreach (var mat in Of(type))
            mat.SetAbnormal(element, abnormalType);
    }

    /// <summary>
    /// Goes through updateRenderScale and not straight to the renderer like its neighbours, so a
    /// change to what the flag does starts there.
    /// </summary>
    public void SetSampleShadowBool(bool open, uint type)
    {
        foreach (var mat in Of(type))
            updateRenderScale(mat, open);
    }

    /// <summary>
    /// Takes no mask: it reaches the Combine slot only, and does nothing while that is empty.
    /// </summary>
    public void SetBodyMiddle(Vector3 value) => renderers_[(int)EModelRenderPart.Combine]?.SetBodyMiddle(value);

    public void SetBehit(float power, float width, Color color1, Color color2, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetBehit(power, width, color1, color2);
    }

    public void SetSkinColor(Vector3 color, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetSkinColor(color);
    }

    /// <summary>
    /// Separate from SetSkinColor, and neither calls the other, so a colour meant for both has to
    /// be sent through both.
    /// </summary>
    public void SetFaceSkinColor(Vector3 color, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetFaceSkinColor(color);
    }

    public void SetLashColor(Vector3 color, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetLashColor(color);
    }

    public void SetBeardColor(Vector3 color, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetBeardColor(color);
    }

    public void SetBrowColor(Vector3 color, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetBrowColor(color);
    }

    /// <summary>
    /// Passes one colour with its index, whereas SetLEyeArrColor hands over a whole list.
    /// </summary>
    public void SetLEyeColor(Vector3 color, int colorIndex, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetLEyeColor(color, colorIndex);
    }

    public void SetREyeColor(Vector3 color, int colorIndex, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetREyeColor(color, colorIndex);
    }

    public void SetFeatureColor(Vector3 color, int index, uint type)
    {
        // The renderer takes four components, so W is filled with 1: (0.2, 0.4, 0.6) becomes (0.2,
        // 0.4, 0.6, 1).
        foreach (var mat in Of(type))
            mat.SetFeatureColor(new Vector4(color.X, color.Y, color.Z, 1), index);
    }

    /// <summary>
    /// A null list is handed on as it is and the renderer decides what it means. The same goes for
    /// the right eye, equipment and mount lists below.
    /// </summary>
    public void SetLEyeArrColor(ZList<Vector3>? colors, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetLEyeArrColor(colors);
    }

    public void SetREyeArrColor(ZList<Vector3>? colors, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetREyeArrColor(colors);
    }

    public void SetCombineEquipColor(ZList<Vector3>? colors, int index, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetCombineEquipColor(colors, index);
    }

    /// <summary>
    /// The weapon watcher calls this only with a filled list, while the watcher of tails and backs
    /// passes on whatever its attribute holds.
    /// </summary>
    public void SetMountColor(ZList<Vector3>? colors, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetMountColor(colors);
    }

    public void SetMountColorIntensity(Vector4 value, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetMountColorIntensity(value);
    }

    public void SplitHDRColor(uint type)
    {
        foreach (var mat in Of(type))
            mat.SplitMountHDRColor();
    }

    public void SetMountScale(float scale, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetMountScale(scale);
    }

    /// <summary>
    /// Works by mask, so the weapon watcher can reset the hand whose list is null or empty and keep
    /// the other out of it.
    /// </summary>
    public void ResetMountColor(uint type)
    {
        foreach (var mat in Of(type))
            mat.ResetMountColor();
    }

    /// <summary>
    /// Takes the weight itself; to multiply the present one, use SetGlobalOutLineMagnification.
    /// </summary>
    public void SetGlobalOutLineWeight(float outlineWidth, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetGlobalOutLineWeight(outlineWidth);
    }

    public void SetMaterialValue(float value, int shaderID, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetMaterialValue(value, shaderID);
    }

    public void SetMaterialValue(Color value, int shaderID, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetMaterialValue(value, shaderID);
    }

    /// <summary>Only one slot of each renderer.</summary>
    public void SetMaterialValue(Vector4 value, int shaderID, uint type, int index)
    {
        foreach (var mat in Of(type))
            mat.SetMaterialValue(value, shaderID, index);
    }

    public void SetKeyWord(string key, bool value, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetKeyWord(key, value);
    }

    /// <summary>Scripts know it by this name too: all levels of detail have the same keywords.</summary>
    public void SetLODKeyWord(string key, bool value, uint type) => SetKeyWord(key, value, type);

    /// <summary>Only while the stage behind a screen still has one to give.</summary>
    public void SetCustomShadow(uint type, bool isAdd)
    {
        // Adding needs both flags. With isAdd false the scene manager is not even asked, so
        // removing a caster does not depend on the stage.
        foreach (var mat in Of(type))
            mat.SetCustomShadowCaster(isAdd && ZUnrealSceneMgr.Instance.OpenCustomShader);
    }

    /// <summary>
    /// Has no slot index, unlike the Vector4 overload of SetMaterialValue.
    /// </summary>
    public void SetV4ParamById(int id, Vector4 value, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetV4ParamById(id, value);
    }

    /// <summary>
    /// ModelStencilAttrWatcher fills the first three arguments from X, Y and Z. They are all plain
    /// integers, so swapping two of them would still compile.
    /// </summary>
    public void SetStencilParam(int value, int compareFunction, int tag, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetStencilParam(value, compareFunction, tag);
    }

    public void SetOutlinePass(bool value, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetOutlinePass(value);
    }

    public void SetCreatureRimPass(bool value, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetCreatureRimPass(value);
    }

    /// <summary>
    /// Sends only the width; switching the pass on or off is left to SetCreatureRimPass.
    /// </summary>
    public void SetCreatureRimWidth(float value, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetCreatureRimWidth(value);
    }

    public void SetFresnel(float mode, float width, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetFresnel(mode, width);
    }

    /// <summary>Light along the edges.</summary>
    public void SetFresnelEffect(float isEnabled, Color color, Vector4 effect, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetFresnelEffect(isEnabled, color, effect);
    }

    /// <inheritdoc cref="SetFresnelEffect(float, Color, Vector4, uint)"/>
    public void SetFresnelEffect(float isEnabled, Color color, Vector4 effect, int mask) => SetFresnelEffect(isEnabled, color, effect, (uint)mask);

    public void SetMix(bool isMix, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetMix(isMix);
    }

    public void SetHomeVolumeLight(bool on, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetHomeVolumeLight(on);
    }

    public void SetHomeOutline(bool on, Vector4 color, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetHomeOutline(on, color);
    }

    public void UpdateRenderMatPass(uint type)
    {
        foreach (var mat in Of(type))
            mat.UpdateRenderMatPass();
    }

    public void SetDarkShadow(ModelDarkShadowData darkShadowData, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetDarkShadow(darkShadowData);
    }

    public void SetHairGradientColor(ModelHairMatData data, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetHairGradientColor(data);
    }

    public void SetFaceHandleData(ModelFaceHandleData data, uint type, bool isDecal)
    {
        foreach (var mat in Of(type))
            mat.SetFaceHandleData(data, isDecal);
    }

    public void SetRenderLod(EModelLod lod, uint type)
    {
        foreach (var mat in Of(type))
            mat.RenderLod = lod;
    }

    public void SetRenderLayerMask(uint renderingLayer, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetRenderLayerMask(renderingLayer);
        // Done once, after the loop, when the renderers already have their new mask, and only if
        // type shares a bit with Body.
        if ((type & Body) != 0)
            RefreshSimpleShadow();
    }

    /// <summary>
    /// Only LightParms goes on to the renderers; other changes to the data have no effect through
    /// this call.
    /// </summary>
    public void SetFixedLight(ModelFixedLightData data, uint type)
    {
        foreach (var mat in Of(type))
            mat.SetFixedLight(data.LightParms);
    }

    /// <param name="value">for a body of the usual height</param>
    public void SetRaiseHeight(float value, uint type)
    {
        // Callers pass the height unscaled: 0.1 with a pinch of 1.1 arrives as 0.11. Scaling it
        // beforehand would apply the pinch twice.
        foreach (var mat in Of(type))
            mat.SetRaiseHeight(value * PinchHeight);
    }

    public void SetBreak(BreakMatShowData data)
    {
        // The mask travels inside the data as type, so the caller has to fill it along with the
        // look.
        foreach (var mat in Of(data.type))
            mat.SetBreak(data.time, data.color, data.offset);
    }

    /// <summary>
    /// ModelOutlineShapeSystem calls this with the model's component, whose RenderType serves as
    /// the mask.
    /// </summary>
    public void SetOutlineMatData(ModelOutlineShapeComponent data)
    {
        foreach (var mat in Of(data.RenderType))
            mat.SetOutlineMatData(data);
    }

    /// <summary>
    /// Builds a component for this one call and does not store it on the model, so the next one
    /// that ModelOutlineShapeSystem sends is applied over it. Closing needs only false, as colour
    /// and weight have defaults.
    /// </summary>
    public void SetUIResonanceOutline(bool open, Color color = default, float weight = 0) => SetOutlineMatData(new(All, color, weight, open));

    public void SetResonance(bool isOn, float value, Color color, Color outlineColor, float clip, float scale)
    {
        foreach (var mat in Of(All))
            mat.SetResonance(isOn, value, color, outlineColor, clip, scale);
    }

    /// <summary>
    /// The power counts only while the overdrive attribute is set. For a calm monster a call with
    /// 0.3 still sends 1, so the attribute has to be set before the call.
    /// </summary>
    public void SetBossDissolution(float power) => renderers_[(int)EModelRenderPart.Monster]?.SetBossDissolution(Model.GetAttr<bool>(EAttrModelType.EModelOverdrive) ? power : 1);

    public void SetBrowOutline(bool open)
    {
        // The hair slot gets both the pass and its parameter, the renderers of the Head mask only
        // the pass. An empty hair slot does not keep the heads from being set.
        var hair = renderers_[(int)EModelRenderPart.Hair];
        hair?.SetBrowOutlinePass(open);
        hair?.SetBrowOutlineParam(open);
        foreach (var head in Of(Head))
            head.SetBrowOutlinePass(open);
    }

    /// <param name="magnification">by how much outlines grow</param>
    public void SetGlobalOutLineMagnification(float magnification, int mask)
    {
        // The weight is read from one renderer's shared material and the product goes to the whole
        // mask: 0.5 with a magnification of 2 sends 1 to each, even to one whose own weight
        // differed. Without such a renderer or material nothing is sent.
        if (TryGetRenderByModelRenderMask(mask, out var mat) && mat!.RenderSharedMaterial is { } material)
            SetGlobalOutLineWeight(material.GetFloat(ZShaderParam.OutLineWeight) * magnification, (uint)mask);
    }

    public void RefreshOutline()
    {
        // The outline is looked up by each renderer's own mask, so pieces of one model can have
        // different ones.
        foreach (var mat in Of(All))
            mat.RefreshOutline(Model.GetAttrModelOutline(mat.ModelRenderMask));
    }

    public void RefreshOutlinePower()
    {
        // Skips a renderer whose outline is missing or not initialised; RefreshOutline has no such
        // test and passes on what it finds.
        foreach (var mat in Of(All))
            if (Model.GetAttrModelOutline(mat.ModelRenderMask) is { IsInit: true } data)
                mat.RefreshOutlinePower(data);
    }
}
