-- All events that Z.Events knows, with what they carry. Whoever sends a new one adds it here.
local Names = {}

Names.heard = {
    -- The client
    InputUIBackKey = "",
    LanguageChange = "",
    level_event = "kind of change, state or layer that it is about",
    ShowMapAreaName = "",
    SHOW_TIPS = "row of MessageTable, values for its text",
    ON_ENERGY_ALERT = "",
    OPEN_WAITING = "",
    CLOSE_WAITING = "",
    KICK_OFF_SERVER = "error",
    KICK_OFF_CLIENT = "error",
    ON_LOGIN = "account",
    ON_AUTO_LOGIN = "account",
    -- Changes of scene
    OnEnterScene = "scene",
    OnSceneSwitchComplete = "",
    -- Scripts
    AT_HAND_CHANGED = "",
    CHAR_DATA_CHANGED = "",
    CHAT_LINE = "",
    SETTINGS_CHANGED = "",
}

-- Nobody listens to these so far.
Names.awaited = {
    -- The player
    OriginEnergyChanged = "entity",
    MaxOriginEnergyChanged = "entity",
    OnParkourStylePushItem = "style",
    OnAttrIsCantRideChange = "",
    IgnoreFlagChanged = "",
    ON_VISUAL_LAYER_CHANGED = "",
    -- Keys
    InputQuickUseItem = "place",
    InputUseQuestItem = "",
    InputChangeDimension = "",
    InputTrackQuestKey = "",
    CancelMulAction = "",
    TakePhoto = "",
    PhotoViewShowOrHide = "",
    PhotoPlayerMoveShield = "",
    SwitchPatternTypeEvent = "kind of photo",
    ON_DEVICE_CONNECTED = "",
    ON_DEVICE_DISCONNECTED = "",
    ON_DEVICE_TYPE_CHANGE = "",
    -- Others
    CreateTeamEntity = "character",
    ON_INSTANCE_CHARENT = "entity",
    ON_IDCARD_INFO = "entities",
    ON_UPDATE_BOSSUI = "entity, its health is shown, it is here",
    ModelMatRaiseHeight = "height",
    ModelSampleShadowBool = "is in the shade",
    -- Prompts to press a key in time
    CreateQteUIUnit = "prompt",
    OnQteTrigger = "prompt",
    CloseQteByFunctionId = "function",
    -- The screen
    BLACK_FADE_IN = "at once, in white",
    BLACK_FADE_OUT = "at once, in white",
    SET_ALL_UI_EFFECT_VISIBLE = "are shown",
    ON_SHOW_SCREENFFECT = "effect",
    ON_UI_LAYER_VISIBLE_CHANGE = "layer, is shown",
    UIResolutionChange = "",
    -- The game and its scenes
    Time_Service_Init = "",
    ON_NOTIFY_ENTER_WORLD = "scene",
    SET_PLAYER_SCENE_LINE_DATA = "line, scene",
    SET_SCENE_LINE_RECYCLE_END_TIME = "time",
    ON_LOGOUT = "error, message",
    ON_ACCOUNT_UPDATE = "",
    LEVEL_LOADED = "scene of the build",
    APPLICATION_FOCUS = "has it",
    OnEnterGame = "",
    OnPrepareSwitchScene = "",
    OnLeaveScene = "",
    OnLeaveStage = "",
    OnEnterStage = "",
    OnPlayerInited = "",
    OnSceneResLoadFinish = "",
    OnEndSwitchScene = "",
    OnDead = "",
    OnResurrection = "",
    OnResurrectionEnd = "",
}

return Names
