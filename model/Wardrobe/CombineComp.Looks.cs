/*
 * Paints the shown texture set and the state of the model onto the body's material. ShowTextures
 * binds the textures when a new set is applied, and ShowLook follows with colours, socks, glitter
 * and height. Defaults come from the property configs of the shown set, so both return early when
 * there is none. Dyes from the model's attributes take precedence over those defaults, slot by
 * slot.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

// What the material of the body says about its garments. Each has a group of dyes, by the order of the attributes.
partial class CombineComp
{
    /// <summary>
    /// Groups are distances between colour attributes in the enum, so moving one of those
    /// attributes moves its group in the material.
    /// </summary>
    const int Dyes = 5, NeckGroup = EModelNeckColor - EModelClothesColor, SocksGroup = EModelSocksColor - EModelClothesColor, UnderWearGroup = SocksGroup + 1;

    /// <summary>The garment that is a whole outfit; null for one of single garments.</summary>
    EAttrModelType? Suit => CombineCompType switch
    {
        ECombineType.Suit => EModelSuit,
        ECombineType.HalfCombine => EModelHalfSuit,
        _ => null,
    };

    /// <summary>The colours that a garment has before anybody dyes it; null for none.</summary>
    /// <param name="type">the attribute that holds its dyes</param>
    public Vector4[]? GetEquipColor(EAttrModelType type) => DefaultsOf(ZModelStringPool.ColorTypeToMeshType(type))?.BaseColor;

    internal void ApplyDynamicBoneConfig()
    {
        if (textures.Shown is { } set)
            foreach (var config in set.ModelMatDefaultPropertyConfig.Values)
                config.ApplyDynamicBoneConfig(Model.GetZModelComp<DynamicBoneComp>());
    }

    /// <summary>
    /// Null while no textures are shown, and for a part that has no config in the set.
    /// </summary>
    ZModelMatDefaultPropertyConfig? DefaultsOf(EAttrModelType part) => textures.Shown?.ModelMatDefaultPropertyConfig.GetValueOrDefault(part);

    /// <summary>
    /// For gender EF in single garments with socks, UVOffset is (0, 1, 0.5, 0). A whole outfit on
    /// another gender gives (1, 2, 0.8, 0), whatever the socks attribute says.
    /// </summary>
    void ShowTextures()
    {
        if (Material is not { } material || textures.Shown is not { } set)
            return;
        material.SetTextures(ZShaderParam.Human_Tex, set.CombineTex);
        // Whether one garment has the whole picture; without socks, or with them; where the chest begins.
        material.SetV4ParamById(ZShaderParam.UVOffset, new(Suit == null ? 0 : 1, Suit == null && !string.IsNullOrEmpty(Model.GetAttr<string>(EModelSocks)) ? 1 : 2,
            Model.ModelGender == EModelGender.EF ? 0.5f : 0.8f, 0));
    }

    void ShowLook()
    {
        // Comes before the material check, so a missing material is reported only when there is
        // something to paint.
        if (textures.Shown == null)
            return;
        if (Material is not { } material)
        {
            ZDebug.LogError("zModelRenderMat is null or skin had destory!" + Model.ModelGoComp?.ModelScenode?.GetInstanceID());
            return;
        }
        if (Model.TryGetAttr<bool>(EModelFashionHideHead, out var isHidden))
            ZModelHelper.HideHeadSetRenderLayerMask(Model, isHidden);
        ShowColors(material);
        var suit = Suit is { } type ? DefaultsOf(type) : null;
        // The config of an outfit also describes its socks; without one, that of the separate
        // socks is used.
        if ((suit ?? DefaultsOf(EModelSocks)) is { } socks)
            ShowSocks(material, socks);
        // Called with null too, so that the flow and sparkles of an earlier outfit are turned off.
        ShowGlitter(material, suit);
        // Single garments use the four channels for clothes, gloves, pants and shoes, in that
        // order; an outfit uses the first alone.
        material.SetMaterialValue(Suit == null ? new Color(SwitchOf(EModelClothes), SwitchOf(EModelGloves), SwitchOf(EModelPants), SwitchOf(EModelShoes)) : new Color(suit?.EquipColorSwitch ?? 0, 0, 0, 0),
            ZShaderParam.EQUIPCOLORSWITCH);

        // Falls back to 0 and is written each time, so the height of earlier shoes doesn't remain.
        var height = DefaultsOf(Suit ?? EModelShoes)?.Height ?? 0;
        Model.SetAttr(EModelMatRaiseHeight, height);
        Model.RenderComp?.SetRaiseHeight(height, (uint)EModelRenderMask.All);

        float SwitchOf(EAttrModelType part) => DefaultsOf(part)?.EquipColorSwitch ?? 0;
    }

    /// <summary>The dyes of all that is worn. A whole outfit has the first group, and socks of its own.</summary>
    internal void ShowColors(ZModelRenderMatBase material)
    {
        if (Suit is { } suit)
            ShowColors(material, suit == EModelSuit ? EModelSuitColor : EModelHalfSuitColor, 0);
        // Single garments fill the groups from 0 to SocksGroup and half a suit those from
        // NeckGroup on. A whole suit skips the loop, as its group 0 is set above.
        if (Suit != EModelSuit)
            for (var group = Suit == null ? 0 : NeckGroup; group <= SocksGroup; group++)
                ShowColors(material, EModelClothesColor + group, group);
        // The socks of an outfit have their base colour in its config. Single garments set the
        // underwear instead, in the group after the socks.
        if (Suit is { } worn)
        {
            material.SetBaseColor(DefaultsOf(worn)?.Socks_BaseColor, SocksGroup);
            SetColors(material, EModelSocksColor, SocksGroup);
        }
        else
            material.SetBaseColor(DefaultsOf(EModelUnderWear)?.BaseColor, UnderWearGroup);
    }

    void ShowColors(ZModelRenderMatBase material, EAttrModelType type, int group)
    {
        // Intensity is looked up by the garment's name, so it is left alone when nothing is worn;
        // the dyes below are set regardless.
        if (Model.GetAttr<string>(ZModelStringPool.ColorTypeToMeshType(type)) is { Length: > 0 } name)
            material.SetBaseColorIntensityGroup(ZModelStringPool.Instance.GetEquipColorIntensityByName(name), group);
        SetColors(material, type, group);
    }

    /// <summary>A dye that is black, or none at all, leaves the garment its own colours.</summary>
    void SetColors(ZModelRenderMatBase material, EAttrModelType type, int group)
    {
        var (dyes, own) = (Model.GetAttr<ZList<Vector3>>(type), GetEquipColor(type));
        Span<Vector4> colors = stackalloc Vector4[Dyes];
        // With the dyes red, black and blue, slot 0 is red, slot 1 the garment's own colour and
        // slot 2 blue, and the loop ends there. Without dyes it goes through all five slots and
        // uses default past the end of own. Dyes beyond the fifth are ignored.
        for (var i = 0; i < Math.Min(Dyes, dyes is { Count: > 0 } ? dyes.Count : Dyes); i++)
            colors[i] = dyes is { Count: > 0 } && dyes[i] != Vector3.Zero ? dyes[i] : i < own?.Length ? own[i] : default;
        material.SetBaseColor(colors, group);
    }

    static void ShowSocks(ZModelRenderMatBase material, ZModelMatDefaultPropertyConfig config)
    {
        material.SetFloatParamById(ZShaderParam.SocksSpecularRange, config.Socks_SpecRange);
        material.SetFloatParamById(ZShaderParam.SocksSpecularStep, config.Socks_SpecStep);
        material.SetV4ParamById(ZShaderParam.SocksSpeColor, config.Socks_Color);
    }

    /// <summary>Cloth in which something flows or sparkles.</summary>
    static void ShowGlitter(ZModelRenderMatBase material, ZModelMatDefaultPropertyConfig? config)
    {
        var sparkles = Mathf.Approximately(config?.IsStar ?? 0, 1);
        // Puts the original texture back first, or the star noise of an earlier outfit would stay
        // when this one names none.
        material.ResetOriginTexture(EModelChangeTextureType.EFashionSuit);
        material.SetFloatParamById(ZShaderParam.IsFlow, config?.IsFlow ?? 0);
        material.SetFloatParamById(ZShaderParam.IsStar, config?.IsStar ?? 0);
        material.SetKeyWord(ZShaderParam.SPECIFICEFFECT_ON, sparkles);
        if (config == null)
            return;
        material.SetFloatParamById(ZShaderParam.Flow_Scale, config.FlowScale);
        material.SetFloatParamById(ZShaderParam.Flow_U, config.Flow_U);
        material.SetFloatParamById(ZShaderParam.FlowIntensity, config.FlowIntensity);
        // These values are written only with the keyword on; otherwise this method leaves the old
        // ones in the material.
        if (sparkles)
            ShowSparkles(material, config.dissolveData, config.distortData, config.flowData);
        if (!string.IsNullOrEmpty(config.FashionStarNoise))
            material.SwitchTexture(EModelChangeTextureType.EFashionSuit, config.FashionStarNoise).Forget();
    }

    static void ShowSparkles(ZModelRenderMatBase material, in ZModelMatDefaultPropertyConfig.Dissolve dissolve, in ZModelMatDefaultPropertyConfig.Distort distort, in ZModelMatDefaultPropertyConfig.Flow flow)
    {
        material.SetV4ParamById(ZShaderParam.DissolveParams, dissolve.DissolveParams);
        material.SetV4ParamById(ZShaderParam.DissolutionNoiseST, dissolve.NoiseMapST);
        material.SetV4ParamById(ZShaderParam.DissolutionRimColor, dissolve.RimColor);
        material.SetFloatParamById(ZShaderParam.DissolutionRimWidth, dissolve.RimWidth);
        material.SetV4ParamById(ZShaderParam.DistortParams, distort.DistortParams);
        material.SetV4ParamById(ZShaderParam.DistortNoiseST, distort.NoisetMapST);
        material.SetFloatParamById(ZShaderParam.FlowDensity, flow.Density);
        material.SetFloatParamById(ZShaderParam.FlowUVSelect, flow.uvSelect);
        material.SetFloatParamById(ZShaderParam.FlowMapIntensity, flow.Intensity);
        material.SetV4ParamById(ZShaderParam.FlowMapST, flow.FlowMapST);
        material.SetV4ParamById(ZShaderParam.FlowColor, flow.FlowColor);
        material.SetFloatParamById(ZShaderParam.FlowSpeed, flow.Speed);
    }
}
