/*
 * Holds fixed texts and numbers for finding things: affixes of transform names, effect ids and
 * paths, animation names, event names and keys. The constants are copied into the calling code
 * when it is compiled, so a separately built assembly keeps an old value until it is built again.
 * The lists cannot be const and are read at run time instead.
 */
namespace Orvex.Define;

/// <summary>Names, ids and addresses that several systems agree on.</summary>
public static class StringConstDefine
{
    /// <summary>
    /// Belongs at the end of a name, while the prefixes below go in front: "x" gives "x_point" but
    /// "pt_x".
    /// </summary>
    public const string MOUNT_TRANSFORM_SUFFIX = "_point";
    public const string PART_TRANSFORM_PREFIX = "pt_";
    public const string EFFECT_TRANSFORM_PREFIX = "ep_";
    public const string CONFIG_TRANSFORM_PREFIX = "cfg_";
    public static readonly IReadOnlyList<string> MOUNT_MULT_TRANSFORM_LIST = ["_loc_", "_glb_"];
    /// <summary>
    /// This prefix and the two after it share only "ap_", so a test for one does not match names
    /// made with another.
    /// </summary>
    public const string VEHICLE_RIDE_POINT_PREFIX = "ap_vehicle_";
    public const string VEHICLE_HAND_IK_POINT_PREFIX = "ap_handik_";
    public const string VEHICLE_FOOT_IK_POINT_PREFIX = "ap_footik_";
    public const string MOUNT_MAINCAMERA = "MainCamera";

    /// <summary>
    /// Names with EFFECT_ stand for either an int id, as here, or a string path further down. The
    /// ids all differ and rise down the list with gaps; a new one must not repeat a number in use.
    /// </summary>
    public const int EFFECT_PARKOUR_FOOT = 7003001;
    public const int EFFECT_PARKOUR_ROOT_ACCUMULATE = 7003002;
    public const int EFFECT_PARKOUR_RUN_FAST = 7003003;
    public const int EFFECT_SWIM_SWIMMING = 7003011;
    public const int EFFECT_SWIM_DIVING = 7003012;
    public const int EFFECT_SWIM_DROWNING = 7003013;
    public const int EFFECT_INSIGHT_SCAN = 7003021;
    public const int EFFECT_DEATH = 7003022;
    public const int EFFECT_GLIDE_OUT = 7003031;
    public const int EFFECT_GLIDE_IN = 7003032;
    public const int EFFECT_GLIDE_MOVE_1 = 7003033;
    public const int EFFECT_GLIDE_MOVE = 7003034;
    public const int EFFECT_FLOW_BODY = 7003041;
    public const int EFFECT_JUMP_FOOT_FIVE = 7003051;
    /// <summary>
    /// Easily confused with EFFECT_JUMP_FIVE_5, which is another id, 7003060.
    /// </summary>
    public const int EFFECT_JUMP_FOOT_FIVE_5 = 7003052;
    public const int EFFECT_JUMP_LEG = 7003053;
    public const int EFFECT_JUMP_IN_WATER = 7003054;
    public const int EFFECT_SWIM_JUMP = 7003055;
    public const int EFFECT_JUMP_DUST = 7003056;
    public const int EFFECT_JUMP_DUST_PC = 7003057;
    public const int EFFECT_JUMP_FIVE_3 = 7003058;
    public const int EFFECT_JUMP_FIVE_4 = 7003059;
    public const int EFFECT_JUMP_FIVE_5 = 7003060;
    public const int EFFECT_JUMP_FALL_END_IN_WATER = 7003061;
    /// <summary>
    /// The effect paths use forward slashes and carry no file extension.
    /// </summary>
    public const string EFFECT_JUMP_TIEHUA = "effect/character/jump/p_fx_run_jump_tiehua";
    public const string EFFECT_JUMP_TIEHUA_2 = "effect/character/jump/p_fx_run_jump_tiehua_02";
    public const int EFFECT_MOVE_IN_SHALLOWWATER = 7003071;
    public const int EFFECT_MOVE_IN_WATER = 7003072;
    public const string EFFECT_RUSH_DUST = "effect/character/jump/p_fx_rush_dust_01";
    public const string EFFECT_PATHWAY = "effect/common_new/env/guide/p_fx_yingdaoxian";
    public const string EFFECT_PEDALWALL_HAND = "effect/character/parkour/p_fx_stepwall_move_hand";
    /// <summary>
    /// Tied to EFFECT_JUMP_TIEHUA_2: a new path there changes this effect too.
    /// </summary>
    public const string EFFECT_PEDALWALL_FOOT = EFFECT_JUMP_TIEHUA_2;
    public const int EFFECT_LEVITATION_UP = 7003091;
    public const int EFFECT_LEVITATION_BODY = 7003092;
    public const int EFFECT_TUNNELFLY_MOVE = 7003095;
    public const string EFFECT_TUNNEL_PATH_RING = "effect/common_new/env/windfield/p_fx_wind_tongdao_zhong_3m_variant";

    public const string SELFIE_LOOP_UPPER_ANIM = "as_f_base_emo_selfie_loop";
    public const string SELFIE_START_UPPER_ANIM = "as_f_base_emo_selfie_start";
    public const string SIT_START_ANIM = "emo_sit_start";
    public const string SIT_END_ANIM = "emo_sit_end";

    public const string STATUS_CHECK_MAP_PATH = "status_enum.bytes";

    public const string LUA_EVENT_OPEN_WAITING = "OPEN_WAITING";
    public const string LUA_EVENT_CLOSE_WAITING = "CLOSE_WAITING";
    public const string LUA_EVENT_KICK_OFF_SERVER = "KICK_OFF_SERVER";
    public const string LUA_EVENT_KICK_OFF_CLIENT = "KICK_OFF_CLIENT";
    public const string LUA_EVENT_SHOW_TIPS = "SHOW_TIPS";

    /// <summary>
    /// The key texts cannot be derived from the constant names: this one is "skillHitCount", not
    /// "hitCount".
    /// </summary>
    public const string STAGE_KEY_HIT_COUNT = "skillHitCount";
    public const string STAGE_KEY_PASSIVE_SKILL_UUID = "passiveSkillUuid";
    public const string STAGE_KEY_TRIGGER_INT_PARAM = "triggerIntParam";
    public const string STAGE_KEY_CLIENT_BUFF_UUID = "clientBuffUuid";
    public const string STAGE_KEY_NEXT_BUFF = "nextBuff";

    /// <summary>
    /// Runs in step with EFFECT_GRADE_LIMIT_SETID: index 2 is "Morv_SETID_3003" here and 3003
    /// there. An entry added to one list needs its partner at the same index of the other.
    /// </summary>
    public static readonly IReadOnlyList<string> EFFECT_GRADE_LIMIT_SET = ["Morv_SETID_3001", "Morv_SETID_3002", "Morv_SETID_3003", "Morv_SETID_3004", "Morv_SETID_3005"];
    public static readonly IReadOnlyList<int> EFFECT_GRADE_LIMIT_SETID = [3001, 3002, 3003, 3004, 3005];

    public const string INTERACTION_ACTION_PLAY_ACTION_WITH_PLAYER = "objPlayActionWithPlayer";
    public const string TAG_NO_COLLISION_EFFECT = "NoCollisionEffect";
}
