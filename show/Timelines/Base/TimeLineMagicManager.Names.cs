/*
 * Keeps the strings by which skills find things: shader properties and keywords, asset paths and
 * the names of actors. Each value has to match a shader, a folder or stored data letter by letter,
 * and the compiler can't check that, so a change here needs the same change there. The one member
 * that isn't a name is s_stringBuilder, the working buffer of BuildString.
 */
using System.Text;

namespace Magic;

// Names of actors, in shaders and of what makers of skills keep.
partial class TimeLineMagicManager
{
    /// <summary>
    /// Properties such as _Dissolution are given a value, while keywords such as _DISSOLUTION_ON
    /// are switched on or off, so the one can't stand in for the other. CharacterMatBehaviour
    /// spells out these two and _DissolutionColor01 again for itself, so they have to change
    /// together.
    /// </summary>
    public const string FxColor = "_FxColor", FXOutLineColor = "_FXOutLineColor", FxRange = "_FxRange", LineWidth = "_LineWidth", FxMode = "_FxMode",
        FxHardWidth = "_FxHardWidth", PostRimWidth = "_PostRimWidth", CreatureEffect = "_CREATURE_EFFECT_ON", Clip = "_Clip", Dissolution = "_Dissolution",
        DissolutionColor = "_DissolutionColor01", DissolutionOn = "_DISSOLUTION_ON", ElementActive = "ELEMENTACTIVE", BuffAbnormal = "_ElementData",
        PerspectiveDistance = "_AnimePerspective_Distance", PerspectiveFocal = "_AnimePerspective_Focal", PerspectiveSize = "_AnimePerspective_Size",
        ResonanceOn = "_RESONANCE_ON", ResonanceDynamicControl = "_ResonanceDynamicControl", ResonanceColor = "_ResonanceColor", ResonanceClip = "_ResonanceClip",
        ResonanceScale = "_ResonanceScale", ResonanceOutlineColor = "_ResonanceOutlineColor", GhostDir = "_GhostDir", GhostColor = "_GhostColor",
        DarkShadow = "_DarkShadow", RimColor = "_RimColor", BreakProgressID = "_BreakProgress", BreakOffsetID = "_BreakOffset", BreakColorID = "_BreakColor",
        ShadowColorRed = "_ShadowColor_Red_0", ShadowColorGreen = "_ShadowColor_Green_0", ShadowColorBlue = "_ShadowColor_Blue_0",
        ShadowColorBlack = "_ShadowColor_Black_0", UseFresnel = "_UseFresnel", FresnelColor = "_FresnelColor", FresnelParms = "_FresnelParms",
        EmissionColor = "_EmissionColor", DrawPlaneUVOffset = "_DrawPlaneUVOffset", MatCap = "_MatCap";

    public const string MAGIC_EDITOR_SCENE = "Assets/EditorData/magic/editorres/magic.velt";
    public const string ATTACK_RANGE_MATERIAL = "Assets/EditorData/magic/editorres/attackrange.mat";
    public const string GRASS_INTERACT_MATERIAL = "Assets/EditorData/magic/editorres/grassinteract.mat";
    public const string RINGPREVIEW_OBJECT = "Assets/EditorData/magic/editorres/ringpreviewobj.tmplet";
    public const string MAGIC_HEAD_CONTROLLER = "Assets/EditorData/magic/editorres/magic_head_controller.controller";
    public const string SKILLEFFECT_DIRC = "Assets/Art/runtimeres/effect/skill/";
    /// <summary>
    /// The skill effects and skill cameras lie below this folder too: a test for this prefix also
    /// matches their paths.
    /// </summary>
    public const string WEAPON_DIRC = "Assets/Art/runtimeres/";
    /// <summary>
    /// Only a piece of a path, without a root. The rotations lie inside this folder, so a search
    /// through its subfolders meets them as well.
    /// </summary>
    public const string POSITION_CURVE = "curve/";
    public const string ROTATION_CURVE = "curve/rotations/";
    /// <summary>
    /// Ends within a file's name and not at a folder: with "01" behind it, it gives
    /// as_camera_skill_01.
    /// </summary>
    public const string SKILLCAMERA = "Assets/Art/runtimeres/anim/camera/skill/as_camera_skill_";
    public const string LOGICCLIENT_DIRC = "Assets/EditorData/datas/logic/skill/";
    public const string LOGICCLIENT_BUFF_DIRC = "Assets/EditorData/datas/logic/buff/";
    public const string LOGICCLIENT_BULLET_DIRC = "Assets/EditorData/datas/logic/bullet/";
    public const string LOGICCLIENT_ALLBYTES = "Assets/ConfigRuntimeRes/bin/datas/logic_skill_bullet.bytes";
    public const string SHOWCLIENT_SKILL_DIRC = "Assets/EditorData/datas/show/skill/";
    public const string SHOWCLIENT_SKILL_RUNTIME_DIRC = "Assets/ConfigRuntimeRes/datas/show/skill/";
    public const string SHOWCLIENT_BUFF_DIRC = "Assets/EditorData/datas/show/buff/";
    public const string SHOWCLIENT_BUFF_RUNTIME_DIRC = "Assets/ConfigRuntimeRes/datas/show/buff/";
    public const string SHOWCLIENT_BULLET_DIRC = "Assets/EditorData/datas/show/bullet/";
    public const string SHOWCLIENT_BULLET_RUNTIME_DIRC = "Assets/ConfigRuntimeRes/datas/show/bullet/";
    public const string SHOWCLIENT_ALLBYTES = "Assets/ConfigRuntimeRes/bin/datas/show_data.bytes";
    public const string SHOWCLIENT_FACESEQ_BYTES = "Assets/ConfigRuntimeRes/bin/datas/show_faceseq.bytes";
    public const string SHOWCLIENT_FACESEQ_NEW_BYTES = "Assets/ConfigRuntimeRes/bin/datas/show_faceseq_new.bytes";
    public const string CLIENT_FILTER_DIRC = "Assets/ConfigRuntimeRes/datas/filter/";
    /// <summary>
    /// Has no Assets/ in front, unlike the paths above, so the two kinds can't be swapped where a
    /// path is expected.
    /// </summary>
    public const string BATTLE_LOGIC_EDITOR_CONFIG = "EditorData/magic/battlelogicconfig/";
    /// <summary>
    /// Has no slash at its end, so one is needed before a name is appended.
    /// </summary>
    public const string ICON_PATH = "Assets/ui/atlas/hud";

    /// <summary>
    /// These are read at run time and aren't constants, so they can't serve as case labels or in
    /// attributes.
    /// </summary>
    public static readonly string FX_OUTLINE = "FXOutline", FX_WPOUTLINE = "OnlyOutLine", Normal_Outline = "Normal_Outline", ClipOn = "_Creature_Clip_ON",
        strPlayableFolder = "EditorData/magic/playable/", AttackerName = "attacker", DefenderName = "defender";

    /// <summary>
    /// Red, green, blue, black: the same order as the ShadowColor names, so that one index can
    /// stand for a channel. Only the array itself is fixed, its elements can still be overwritten.
    /// </summary>
    public static readonly string[] BaseColor = ["_BaseColor_Red_0", "_BaseColor_Green_0", "_BaseColor_Blue_0", "_BaseColor_Black_0"];

    /// <summary>
    /// BuildString clears it before each use, so nothing left in it outlasts the next call. It has
    /// no lock and must be used by one thread at a time.
    /// </summary>
    public static readonly StringBuilder s_stringBuilder = new(4096);
}
