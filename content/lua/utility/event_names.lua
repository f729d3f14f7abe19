-- All events that Z.Events knows, with what they carry. Whoever sends a new one adds it here.
local Names = {}

Names.heard = {
    -- The client
    InputUIBackKey = "",
    LanguageChange = "",
    level_event = "kind of change, state or layer that it is about",
    ShowMapAreaName = "",
    MapResLoaded = "is the minimap's",
    ON_DEVICE_TYPE_CHANGE = "",
    MapOutRangeChange = "mark of the minimap",
    OriginEnergyChanged = "entity",
    OnBattleResChange = "",
    FINGERS_CHANGED = "",
    OpenSkillRoulette = "slot, the player aims",
    MAP_ENTITY_CHANGED = "entity, is there",
    SHOW_TIPS = "row of MessageTable, values for its text",
    ShowSkillUsingFailedMsg = "row of MessageTable",
    ON_ENERGY_ALERT = "",
    ON_OPEN_COUNTDOWN_TIPS = "is shown, row of MessageTable, values, seconds",
    OPEN_WAITING = "",
    CLOSE_WAITING = "",
    KICK_OFF_SERVER = "error",
    KICK_OFF_CLIENT = "error",
    ON_LOGIN = "account",
    ON_AUTO_LOGIN = "account",
    GUIDE_INPUT_EVENT = "kind of input, or kind=slot",
    -- Stories
    BLACK_FADE_IN = "at once, in white",
    BLACK_FADE_OUT = "at once, in white",
    OPEN_COMMON_TALK = "line",
    OPEN_COMMON_TALK_DIALOG_UI = "line",
    CLOSE_COMMON_TALK = "",
    CLOSE_COMMON_TALK_DIALOG_UI = "",
    OPEN_MODEL_TALK = "line",
    CLOSE_MODEL_TALK = "at once",
    OPEN_TALK_OPTIONS_BY_FLOW = "options",
    OPEN_INTERROGATE_OPTIONS_BY_FLOW = "options",
    OPEN_CFTATION_TALK_OPTIONS_BY_FLOW = "options",
    CLOSE_TALK_OPTIONS = "",
    SET_NODE_IS_ALLOW_SKIP = "may be skipped",
    ON_QUEST_FLOW_LOADED = "quest",
    SET_BACK_GROUND = "picture",
    OPEN_STORY_MESSAGE_VIEW = "row of StoryMessageTable",
    OPEN_CUTSCENE_QTE_CLICK_ONCE = "prompt, place, seconds, kind, picture",
    OPEN_CUTSCENE_QTE_CLICK_MULTI = "prompt, x, y, clicks",
    OPEN_CUTSCENE_QTE_LONG_PRESS = "prompt, x, y, seconds",
    OPEN_CUTSCENE_QTE_SLIDE = "prompt, x, y",
    CutsceneQteFail = "prompt",
    ON_EPFLOW_STOP = "flow, port counted from 1 (0 if it never began), was not a failure",
    -- Dealing with people and things
    ADD_INTERACTION = "button",
    DELETE_INTERACTION = "button",
    SELECT_INTERACTION = "place",
    ONCLICK_INTERACTION = "place",
    INTERACTION_UI_PROGRESS_BEGIN = "host, seconds, interaction",
    INTERACTION_UI_PROGRESS_END = "host, interaction",
    SHOW_INTERACTION_END_ACTION_BTN = "the player sits and may stand up",
    DO_INTERACTION = "host, interaction, row, action with its parameters",
    DO_INTERACTION_ABORT = "the same",
    -- Changes of scene
    OnEnterScene = "scene",
    ON_LOGOUT = "error, message",
    OnLeaveScene = "",
    OnSceneSwitchComplete = "",
    -- Fights
    PLAYER_HITS = "",
    ON_NORMAL_HIT_BUFF = "",
    -- The player's death
    OnDead = "",
    OnResurrection = "",
    -- Scripts
    AT_HAND_CHANGED = "",
    CHAR_DATA_CHANGED = "",
    QUEST_CHANGED = "",
    STONES_CHANGED = "",
    CHAT_LINE = "",
    SETTINGS_CHANGED = "",
    RIGHT_COVERED = "",

    -- Story
    FOOD_PAUSED = "seconds",

    -- Cutscenes
    ON_PLAY_CUTSCENE = "cutscene, belongs to a flow, may be left out (-1 as its row says)",
    ON_STOP_CUTSCENE = "cutscene",
    SHOW_INTERACTION_SKIP_VIEW = "",
    CLOSE_INTERACTION_SKIP_VIEW = "",
    OPEN_CUTSCENE_SUBTITLE = "SubtitleData, seconds",
    PLAY_CLOSE_CUTSCENE_SUBTITLE_ANIM = "",
    CLOSE_CUTSCENE_SUBTITLE = "",
    OPEN_CUTSCENE_IMAGE = "CutsceneImageData",
    CLOSE_CUTSCENE_IMAGE = "",
    PLAY_CUTSCENE_UIEFFECT = "time|address",
    DESTORY_CUTSCENE_UIEFFECT = "time|address",
    OPEN_CUTSCENE_PLAY_CG = "film, is told that it plays",
    SEEK_CUTSCENE_PLAY_CG = "seconds",
    CLOSE_CUTSCENE_PLAY_CG = "",

    -- Riding

    -- Company
    AutoBattleChange = "is on",
    CancelMulAction = "",
    ON_MULTACTION_INFO = "character who has asked, what for",

    -- Homes and fishing
    HomeEntityCreated = "piece, row of HousingItems, the server's number for it (0 before it is saved), who placed it, the client's number",
    HomeEntityDestroyed = "piece, row of HousingItems, the server's number for it",
    HomeEntitySelectingSingle = "piece that was clicked, row of HousingItems",
    HomeEntitySelecting = "chosen pieces, the same",
    FISHING_VM_OPEN = "",
    FISHING_WAIT_BITE = "",
    FISHING_BUOY_DIVE = "",
    FISHING_BITE_HOOK = "it bites; false when it is gone again",
    FISHING_FISH_DIR = "side to which the fish swims",
    FISHING_PLAYER_DIR = "side to which the rod points",
    FISHING_CHANGED = "",

    -- Crowds

    -- Services
    VOICE_CHANGED = "",
    Voice_JoinRoom = "room, member",
    Voice_MemberQuitRoom = "room, member",
    Voice_MemberOpenMic = "room, member",
    Voice_MemberCloseMic = "room, member",
    Voice_RoomOffline = "room, member",
    Voice_RecordUploaded = "success, code, id, text, path",
    Voice_RecordDownloaded = "success, path, id",
    Voice_ReportPlayer = "code, info",

    -- Photos
    TakePhoto = "",
    PhotoViewShowOrHide = "",

    -- Picture

    -- Further reading
    OnParkourStylePushItem = "row of ParkourStyleActionTable",
    CreateQteUIUnit = "prompt",
    OnQteTrigger = "prompt, -1 for any",
    CloseQteByFunctionId = "function",
    ON_ENTER_OR_EXIT_ZONE = "has entered, zone",
    ON_VISUAL_LAYER_CHANGED = "",
    OPEN_QUALITY_GRADE_SETTING_POPPUP_VIEW = "",
    SET_BOSSUI_TOP = "boss",
}

-- Nobody listens to these so far.
Names.awaited = {
    -- Homes and voice
    HomeEntityCreatFailed = "pieces that could not be saved",
    HomeDragControllerUpdate = "place, rotation",
    HomeEntityStructureUpdate = "the server's number of a piece",
    Voice_Init = "success",
    Voice_QuitRoom = "room, member",
    Voice_MemberJoinRoom = "room, member",
    Voice_PlaybackStoped = "path",
    -- Riding
    UpdateRiding = "row of what is ridden, or 0",
    -- Cutscenes
    ON_FINISH_CUTSCENE = "cutscene",
    -- Zones
    ZONE_REQUEST_CONDITION_MEET = "event of the zone",
    -- Ways
    PATHFINDING_STAGE_CHANGE = "EPathFindingStage",
    PATHFINDING_END = "has arrived, whatever was given with the goal",
    GOAL_DISTANCE_REACH = "number of the check",
    -- The player
    MaxOriginEnergyChanged = "entity",
    OnAttrIsCantRideChange = "",
    IgnoreFlagChanged = "",
    -- Skills
    SkillSlotDataChanged = "",
    OnPorfessionChange = "",
    DAMAGE_DATA = "DamageDataToLua, hits",
    ON_DAMAGE_BUFF = "buff",
    DAGAME_SKILLCOUNT = "uses of skills",
    PlayerSkillProgress = "skill, below 0 when the bar runs back; value, most, factor",
    PlayerSkillEnd = "was finished, skill",
    ON_BATTLE_RES_CD_CHANGE = "",
    OnPorfessionChange = "profession",
    InputChangeWeapon = "",
    OnUIPlayProfessionBuffEffect = "effect, it plays",
    OnUIPlayEffect = "skill, slot, effect, it plays",
    HideSkillWarning = "",
    ShowSkillWarning = "seconds of the warning, seconds until it strikes, it can be dodged, skill",
    ProfessionBuffChange = "buff",
    OnCDLayerChanged = "cooldown, uses that are there",
    NormalAttackClicked = "",
    -- Dealing with people and things
    DO_INTERACTION_END = "host, interaction, row, action with its parameters",
    DO_INTERACTION_END_TRIGGER = "the same",
    INTERACTION_BACK = "is true, host, row, interaction",
    -- Flows: talks, choices and cutscenes
    ON_EPFLOW_START = "flow",
    SHOW_EPISOND_UI = "episode, it begins",
    OnEPFlowVoiceEnd = "",
    CUTSCENE_HIDE_UI = "is hidden",
    WEEKLYHUNTCOUNTDOWNNEXT = "is shown",
    OPEN_FUNCTION_BY_FLOWATION = "function",
    OPEN_EXCHANGE = "function",
    EPFLOW_BROADCAST_EVENT = "name",
    -- Keys
    InputChangeWeapon = "",
    NormalAttackClicked = "place",
    ResonanceSkill1 = "",
    ResonanceSkill2 = "",
    InputQuickUseItem = "place",
    InputUseQuestItem = "",
    InputChangeDimension = "",
    InputTrackQuestKey = "",
    PhotoPlayerMoveShield = "",
    PhotoPcLeftViewShowOrHide = "",
    PhotoPcRightViewShowOrHide = "",
    SwitchPatternTypeEvent = "kind of photo",
    ON_DEVICE_CONNECTED = "",
    ON_DEVICE_DISCONNECTED = "",
    -- Others
    CreateTeamEntity = "character",
    ON_INSTANCE_CHARENT = "entity",
    ON_IDCARD_INFO = "entities",
    ON_UPDATE_BOSSUI = "entity, its health is shown, it is here",
    ModelMatRaiseHeight = "height",
    ModelSampleShadowBool = "is in the shade",
    -- The screen
    SET_ALL_UI_EFFECT_VISIBLE = "are shown",
    ON_SHOW_SCREENFFECT = "effect",
    ON_UI_LAYER_VISIBLE_CHANGE = "layer, is shown",
    UIResolutionChange = "",
    -- The game and its scenes
    Time_Service_Init = "",
    ON_NOTIFY_ENTER_WORLD = "scene",
    SET_PLAYER_SCENE_LINE_DATA = "line, scene",
    SET_SCENE_LINE_RECYCLE_END_TIME = "time",
    ON_ACCOUNT_UPDATE = "",
    LEVEL_LOADED = "scene of the build",
    APPLICATION_FOCUS = "has it",
    OnEnterGame = "",
    OnPrepareSwitchScene = "",
    OnLeaveStage = "",
    OnEnterStage = "",
    OnPlayerInited = "",
    OnSceneResLoadFinish = "",
    OnEndSwitchScene = "",
    OnResurrectionEnd = "",
    ON_SHOW_MAINUI = "",
    -- Developers' keys, which nobody hears without --development
    ON_GM_VISIBLE = "",
    ON_GM_INPUTUP = "",
    ON_GM_INPUTDOWN = "",
    ON_GM_INPUTTAB = "",
    ON_GMMAIN_VISIBLE = "",
    ON_GMBUTTON_VISIBLE = "",
}

return Names
