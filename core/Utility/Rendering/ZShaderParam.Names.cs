/*
 * Gives one spelling to each text by which shader features, passes, tags and properties are looked
 * up. The value is what counts in a lookup, not the name of the constant, and the two often
 * differ. Being constants, the values are copied into assemblies that use them, so those must be
 * rebuilt after a change.
 */
namespace Orvex.Utility;

/// <summary>Keywords, passes, tags, and names that are looked up as text.</summary>
partial class ZShaderParam
{
    public const string DissolutionOn = "_DISSOLUTION_ON";
    public const string StoneOn = "_STONE_ON";
    public const string GhostOn = "_GHOST_ON";
    public const string ClipStr = "_Clip";
    /// <summary>
    /// Carries a prefix and mixed case that its neighbours lack, so it cannot be derived from
    /// ClipStr by adding "_ON".
    /// </summary>
    public const string ClipOn = "_Creature_Clip_ON";
    public const string DissolutionValueStr = "_Dissolution";
    public const string DissolutionColorStr = "_DissolutionColor01";
    public const string OUT_LINE = "Outline";
    public const string FACE_OUT_LINE = "Face_Outline";
    public const string HAIR_OUT_LINE = "Hair_Outline";
    public const string Normal_Outline = "Normal_Outline";
    public const string Post_Outline = "OutlineRT";
    public const string MOTION_VECTOR = "BaseMotionVector";
    public const string OUTLINEMOTION_VECTOR = "OutlineMotionVector";
    public const string SHADOW_OFFSET = "ShadowOffset";
    public const string SHADOW_CASTER = "ShadowCaster";
    public const string CURSTOM_SHADOW_CASTER = "CustomShadowCaster";
    public const string FX_OUTLINE = "FXOutline";
    public const string FX_WPOUTLINE = "OnlyOutLine";
    public const string StencilRef = "_StencilRef";
    public const string CompFunc = "_CompFunc";
    public const string TagesQueue = "Queue";
    public const string CullRef = "_CullRef";
    public const string CREATURE_RIM = "CustomDepth";
    public const string ResonanceOn = "_RESONANCE_ON";
    public const string SPECIFICEFFECT_ON = "_SPECIFICEFFECT_ON";
    /// <summary>
    /// Has no underscore at the end, unlike the prefix "_MainColor_" from which Main_Color gets its
    /// numbered names, so the ids are different ones.
    /// </summary>
    public const string GhostColorProperty = "_MainColor";
    public const string FresnelRangeProperty = "_FresnelRange";
    public const string InsideColorProperty = "_InsideColor";
    public const string OutColorProperty = "_OutColor";
    public const string CREATURE_EFFECT_ON = "_CREATURE_EFFECT_ON";
    public const string CreatureBrow = "CreatureBrow";
    /// <summary>
    /// Here "ON" follows without an underscore, unlike in the other switches.
    /// </summary>
    public const string BrowOutlineOn = "_BrowOutlineON";
    public const string HOME_OUTLINE = "HomeOutline";
}
