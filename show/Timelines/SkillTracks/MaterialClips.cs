/*
 * Changes the materials of a body while a clip lasts and puts them back afterwards. Fill turns the
 * record and the progress into a MaterialChangeEffectEx, and Write puts that into the properties,
 * switches and passes of a material. Reset fills the same object with neutral values and sets its
 * reset flag, so that Write can also undo a look. Begin and End swap whole materials for the one
 * kind that needs it, and Move follows the body for the ghost. A preview can hand in a change of
 * its own through OverrideMaterialPropertyBlock.
 */
using Cutscene;
using Halvor.Rendering;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that let a body glow, fade, dissolve or look like another thing.

public sealed class MaterialTrack : TrackAssetEx<MaterialBehaviour>, ISecondBindable
{
    /// <summary>
    /// The actor is looked up by the name of the group that the track lies in. If none is found the
    /// binding is set to null, which also drops an earlier one. The handler must have a director by
    /// then.
    /// </summary>
    public void Bind(ITrackBindHandler handler) => handler.director!.SetBinding(this, handler.TryGetActorModelData(Group?.Name, out var actor) ? actor.Scenode : null);
}

public sealed class MaterialChange : PlayableAssetEx<MaterialBehaviour>;

/// <summary>
/// Does not implement ISecondBindable as MaterialTrack does, so it brings no lookup of an actor by
/// group name.
/// </summary>
public sealed class DefendMaterialTrack : TrackAssetEx<DefendMaterialBehaviour>;

public sealed class DefendMaterialChange : PlayableAssetEx<DefendMaterialBehaviour>;

[Serializable]
public class MaterialBehaviour : BodyMaterialBehaviour<MaterialData>, IMaterialClip
{
    /// <summary>The veil is as long as the way of this time.</summary>
    const float VeilTime = 1 / 30f;

    /// <summary>
    /// Made on demand by Fill or Reset, or handed in from outside. The other methods read it
    /// without a check, so one of these has to come first.
    /// </summary>
    MaterialChangeEffectEx? change;
    /// <summary>
    /// X, Y and Z are the way back to where the body was, W is the strength. A W of 0 switches the
    /// ghost off in Write.
    /// </summary>
    Vector4 ghostDirection;

    /// <summary>What the body wears instead, for the kind that changes materials.</summary>
    public Material?[] TempMaterial = [];

    /// <summary>
    /// Belongs to the clip and not to the record; Fill copies it into the change, and the kind
    /// EChangeTexture writes it.
    /// </summary>
    public Texture? changeTexture;

    /// <summary>False if in a preview it is meant for those who are struck.</summary>
    private protected virtual bool IsAttack => true;

    /// <summary>On the actors of a preview, one after the other.</summary>
    public void OverrideMaterialPropertyBlock(MaterialChangeEffectEx change, Scenode target, Material?[] worn)
    {
        // Without a record there is nothing to fill in, so the change that was handed in is not
        // taken over either.
        if (data == null)
            return;
        // Has to be set before Change, so that the steps which read the field work on the object
        // that was handed in and Fill makes no new one.
        this.change = change;
        Change(target);
    }

    /// <summary>
    /// Sends the materials along beside the change, because the change itself carries none of them.
    /// The same object is sent each time, so a receiver that keeps it sees later values too.
    /// </summary>
    private protected override void Tell() => Preview.MessageInvoke(change!, TempMaterial);

    /// <summary>
    /// Copies the record into the change for one moment of the clip. Only power and power2 follow a
    /// curve: a power of 2 where the curve gives 0.5 becomes 1, while power3 and the colours stay
    /// as recorded. Clearing reset makes Write treat the look as switched on.
    /// </summary>
    private protected override void Fill(MaterialData data, float progress)
    {
        var (look, now) = (data.Share, change ??= new());
        (now.playable, now.isAttack, now.reset) = (Self, IsAttack, false);
        (now.materialType, now.affectRangeFlag, now.changedMatId, now.modelBelongFlags) = (look.materialType, look.affectRangeFlag, look.changedMatId, data.BaseShare.modelBelongFlags);
        (now.colour, now.colour2) = (look.colour, look.colour2);
        (now.power, now.power2, now.power3) = (look.power * look.powerCurve.At(progress), look.power2 * look.powerCurve2.At(progress), look.power3);
        (now.fresnelMode, now.fresnelWidth) = (look.fresnelMode, look.fresnelWidth);
        (now.ghostColor, now.ghostStrength, now.ghostThreshold) = (look.ghostColor, look.ghostStrength, look.ghostThreshold);
        (now.darkShadow, now.rimColor) = (look.darkShadow, look.rimColor);
        (now.shadowColorRed, now.shadowColorGreen, now.shadowColorBlue, now.shadowColorBlack) = (look.shadowColorRed, look.shadowColorGreen, look.shadowColorBlue, look.shadowColorBlack);
        (now.useFresnel, now.fresnelColor, now.fresnelParms) = (look.useFresnel, look.fresnelColor, look.fresnelParms);
        (now.planeUVOffset, now.changeTexture) = (look.planeUVOffset, changeTexture);
    }

    /// <summary>
    /// Prepares the change for undoing. The kind is kept, since Write picks by it which properties
    /// and switches to put back.
    /// </summary>
    private protected override void Reset(MaterialData data)
    {
        var (kind, now) = (data.Share.materialType, change ??= new());
        // Comes before the assignments, so that nothing it does to the change can undo the neutral
        // values set below.
        now.Release();
        (now.materialType, now.reset, now.colour, now.colour2) = (kind, true, TimeLineMagicManager.DefaultColor, TimeLineMagicManager.DefaultColor);
        // For these three kinds no effect means a power of 0. The others rest at the default
        // power; for EClip, for example, that value goes straight into the clip property.
        now.power = now.power2 = kind is EShowMaterialType.EOutLine or EShowMaterialType.EDissolution or EShowMaterialType.EModelResonance ? 0 : TimeLineMagicManager.DefaultPower;
        (now.power3, now.fresnelMode, now.fresnelWidth) = (kind == EShowMaterialType.EModelResonance ? 0 : 1, 0, 0);
        now.planeUVOffset = new(1, 1, 0, 0);
        // Its W is then 0, and that is what turns the ghost off in Write, as that case does not
        // look at the reset flag.
        ghostDirection = default;
    }

    /// <summary>
    /// With the flag for ride models the name of the object alone decides, upper and lower case
    /// counting, and affectRangeFlag is not asked. Otherwise the renderer has to be one of the
    /// parts in that flag.
    /// </summary>
    private protected override bool IsMeant(Renderer renderer) => (change!.modelBelongFlags & EModelBelongFlags.ERideModel) != 0
        ? renderer.Scenode.Name.Contains("vehicle")
        : IsPart(renderer, change.affectRangeFlag, true);

    /// <summary>
    /// Swaps materials for the kind EChangeMat only, and only if there are some to wear and the
    /// body has a renderer. In other cases Worn is not set here.
    /// </summary>
    private protected override void Begin(Scenode body, ChangedBody changed)
    {
        if (change!.materialType != EShowMaterialType.EChangeMat || TempMaterial.Length == 0 || body.GetComponent<Renderer>() is not { } renderer)
            return;
        // Kept before the swap, because End has no other source for what the body wore.
        changed.Worn = renderer.SharedMaterials;
        // A renderer with several materials gets the whole list, even if its length differs; one
        // with a single material gets just the first. With three to wear, a body of one slot still
        // ends up with one.
        renderer.SharedMaterials = changed.Worn.Length > 1 ? TempMaterial : [TempMaterial[0]];
    }

    /// <summary>
    /// Works out the ghost's direction from how far the body went since the last call, then
    /// remembers the new place for the next one.
    /// </summary>
    private protected override void Move(Scenode body, ChangedBody changed)
    {
        var (now, strength) = (body.Transform.Position, change!.ghostStrength);
        // Scales the step to VeilTime, so the veil is equally long at any frame rate: 0.1 in a
        // frame of 1/60 second becomes 0.2. It points backwards, from now to before. While time
        // stands still there is no way, which also avoids dividing by zero.
        var way = Time.DeltaTime > 0 ? (changed.Position - now) * (VeilTime / Time.DeltaTime) : default;
        // Slow bodies leave no ghost: at strength 2 a way of 0.2 gives 0.4, and below a threshold
        // of 0.5 that sets W to 0.
        ghostDirection = new(way.X, way.Y, way.Z, strength * way.Length < change.ghostThreshold ? 0 : strength);
        changed.Position = now;
    }

    /// <summary>
    /// Worn tells whether Begin swapped anything. A body that kept its own materials is left as it
    /// is.
    /// </summary>
    private protected override void End(Scenode body, ChangedBody changed)
    {
        if (changed.Worn != null && body.GetComponent<Renderer>() is { } renderer)
            renderer.SharedMaterials = changed.Worn;
    }

    /// <summary>
    /// Gives back values that may differ from material to material, which the common neutral values
    /// of Reset cannot stand for. They are written after the base has done its part, so they have
    /// the last word.
    /// </summary>
    private protected override void Restore(in MaterialBefore before)
    {
        base.Restore(before);
        var kind = change!.materialType;
        if (kind == EShowMaterialType.EWeaponEdgeLight)
            before.Material.SetVector(ZShaderParam.Base_Color[0], before.BaseColor);
        else if (kind == EShowMaterialType.EEmission)
            before.Material.SetColor(ZShaderParam.EmissionColor, before.Emission);
        else if (kind == EShowMaterialType.EChangeTexture)
            before.Material.SetTexture(ZShaderParam.MatCap, before.MatCap);
    }

    /// <summary>
    /// Serves for showing and for undoing: after Reset the same cases write neutral values and turn
    /// their switches off. A kind without a case, such as EChangeMat, writes nothing here.
    /// </summary>
    private protected override void Write(Material material)
    {
        var (look, power, power2, isOn) = (change!, change!.power, change.power2, !change.reset);
        switch (look.materialType)
        {
            case EShowMaterialType.EOutLine:
                material.SetColor(ZShaderParam.BehitColor, look.colour);
                material.SetColor(ZShaderParam.BehitOutLineColor, look.colour2);
                material.SetFloat(ZShaderParam.Behit, power);
                material.SetFloat(ZShaderParam.BehitLineWidth, power2);
                material.SetFloat(ZShaderParam.FRESNEL_MODE, look.fresnelMode);
                material.SetFloat(ZShaderParam.FRESNEL_WIDTH, look.fresnelWidth);
                material.SetFloat(ZShaderParam.PostRimWidth, look.power3);
                Switch(material, ZShaderParam.CREATURE_EFFECT_ON, isOn);
                break;
            case EShowMaterialType.EClip or EShowMaterialType.EDisappear:
                // EDisappear ignores power and takes the fixed default; for EClip the power is the
                // clip value itself.
                var shown = look.materialType == EShowMaterialType.EDisappear ? ZShaderParam.DEFAULT_CLIP : power;
                material.SetFloat(ZShaderParam.Clip, shown);
                Switch(material, ZShaderParam.ClipOn, isOn);
                SwitchPasses(material, isOn, shown > 0.5f);
                break;
            case EShowMaterialType.EDissolution:
                material.SetFloat(ZShaderParam.DissolutionValue, power);
                material.SetColor(ZShaderParam.DissolutionColor, look.colour);
                Switch(material, ZShaderParam.DissolutionOn, isOn);
                // The other way round than for clipping: a higher value means more is gone. A
                // power of 0.7 counts as seen for EClip but as hardly there for this kind.
                SwitchPasses(material, isOn, power < 0.5f);
                break;
            case EShowMaterialType.EAbnormal:
                // The element is only needed while the look is on. If it is unknown, or the pass
                // has no instance, its properties stay as they are, but the switch below is still
                // set. A missing texture is replaced by black.
                if (isOn && ZGlobalParamsPass.Instance?.GetElementAttribute((ElementType)look.changedMatId) is { } element)
                {
                    material.SetColor(ZShaderParam.ElementColor, element.ElementColor);
                    material.SetTexture(ZShaderParam.ElementTex, element.ElementTex ?? Texture2D.Black);
                    material.SetVector(ZShaderParam.ElementTexST, element.ElemenTex_ST);
                    material.SetVector(ZShaderParam.ElementParms, element.ElementParms);
                }
                Switch(material, ZGlobalSkillElementSettings.ActiveKey, isOn);
                break;
            case EShowMaterialType.EWeaponEdgeLight:
                // Only red, green and blue come from the look; the fourth part is 0 whatever the
                // alpha. Restore later writes back the whole saved vector.
                material.SetVector(ZShaderParam.Base_Color[0], new(look.colour.R, look.colour.G, look.colour.B, 0));
                break;
            case EShowMaterialType.EModelResonance:
                material.SetFloat(ZShaderParam.ResonanceDynamicControl, power);
                material.SetColor(ZShaderParam.ResonanceColor, look.colour);
                material.SetColor(ZShaderParam.ResonanceOutlineColor, look.colour2);
                material.SetFloat(ZShaderParam.ResonanceClip, power2);
                material.SetFloat(ZShaderParam.ResonanceScale, look.power3);
                Switch(material, ZShaderParam.ResonanceOn, isOn);
                break;
            case EShowMaterialType.ECharacterGhost:
                material.SetVector(ZShaderParam.CHA_GHOSTDIR, ghostDirection);
                material.SetColor(ZShaderParam.CHA_GHOSTCOLOR, look.ghostColor);
                // Follows the movement and not the reset flag, so the ghost comes and goes within
                // one clip as the body speeds up or slows down.
                Switch(material, ZShaderParam.GhostOn, ghostDirection.W > 0);
                break;
            case EShowMaterialType.EDarkShadow:
                material.SetVector(ZShaderParam.RimColor, look.rimColor);
                material.SetVector(ZShaderParam.DarkShadow, look.darkShadow);
                material.SetColor(ZShaderParam.ShadowColorRed0, look.shadowColorRed);
                material.SetColor(ZShaderParam.ShadowColorGreen0, look.shadowColorGreen);
                material.SetColor(ZShaderParam.ShadowColorBlue0, look.shadowColorBlue);
                material.SetColor(ZShaderParam.ShadowColorBlack0, look.shadowColorBlack);
                material.SetFloat(ZShaderParam.FRESNEL_USE, look.useFresnel ? 1 : 0);
                material.SetColor(ZShaderParam.FRESNEL_COLOR, look.fresnelColor);
                material.SetVector(ZShaderParam.FRESNEL_PARAMS, look.fresnelParms);
                break;
            case EShowMaterialType.EEmission:
                material.SetColor(ZShaderParam.EmissionColor, look.colour);
                break;
            case EShowMaterialType.EEmote:
                material.SetVector(ZShaderParam.DrawPlaneUVOffset, look.planeUVOffset);
                break;
            case EShowMaterialType.EChangeTexture:
                material.SetTexture(ZShaderParam.MatCap, look.changeTexture);
                break;
            case EShowMaterialType.EOutlineShape:
                material.SetFloat(ZShaderParam.StencilRef, ZShaderParam.DEFAULT_STENCIL);
                // The comparison and the colour go by the reset flag, since the neutral colour of
                // Reset is not the outline's default. The weight below simply takes the power.
                material.SetFloat(ZShaderParam.OutlineCompFunc, isOn ? ZShaderParam.CreatureOutlineColorCompFunc : ZShaderParam.DEFAULT_STENCIL_COMP);
                material.SetColor(ZShaderParam.OutLineColor, isOn ? look.colour : ZShaderParam.DEFAULT_OUTLINE_COLOR);
                material.SetFloat(ZShaderParam.OutLineWeight, power);
                break;
        }
    }

    /// <summary>What is hardly there leaves no lines and does not blur.</summary>
    static void SwitchPasses(Material material, bool isOn, bool isSeen)
    {
        // Motion passes stop only while the look is on and little is seen; the outline passes stop
        // for as long as it is on. Clipping at 0.7 thus keeps motion but no outlines, at 0.3
        // neither, and switching off brings back all five.
        material.SetPassEnabled(ZShaderParam.MOTION_VECTOR, !isOn || isSeen);
        material.SetPassEnabled(ZShaderParam.OUTLINEMOTION_VECTOR, !isOn || isSeen);
        material.SetPassEnabled(ZShaderParam.OUT_LINE, !isOn);
        material.SetPassEnabled(ZShaderParam.FACE_OUT_LINE, !isOn);
        material.SetPassEnabled(ZShaderParam.HAIR_OUT_LINE, !isOn);
        material.SetPassEnabled(ZShaderParam.Normal_Outline, !isOn);
    }
}

/// <summary>
/// Works like its base, but marks the change as not meant for the attacker; Fill passes that on in
/// isAttack.
/// </summary>
[Serializable]
public sealed class DefendMaterialBehaviour : MaterialBehaviour
{
    private protected override bool IsAttack => false;
}
