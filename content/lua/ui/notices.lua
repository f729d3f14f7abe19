-- What the client has to say at any time, in views of its own.
local Prompts = require("ui.prompts")
local Sounds = Orvex.ZAdare.ZAdareMgr.Instance
local OUT_OF_BREATH, JUMPED = 130042, 908
-- isFilm: nobody talks over what plays now; isTalk: only what belongs to the talk may lie over it
local Notices = { isFilm = false, isTalk = false }

-- What the player waits for.
local waits = {}

-- How many hide the screens.
local films = 0

function Notices.Wait(what, isOn)
    waits[what] = isOn or nil
    if next(waits) then Z.UIMgr:Open("waiting") else Z.UIMgr:Close("waiting") end
end

-- The ending is about to begin as soon as it is asked for.
function Notices.MustWait() return Notices.isFilm or Z.UIMgr:IsActive("ending") end

local function hold(names, isHeld)
    for _, name in ipairs(names) do
        local view = Z.UIMgr.open[name]
        if view and view.isReady then view:Hold(isHeld) end
    end
end

-- Tips may belong to it.
function Notices.SetTalk(isTalk)
    Notices.isTalk = isTalk
    hold({ "new_level" }, isTalk)
end

function Notices.Init()
    -- Its tables are not there before the game is.
    local function tell(...) require("ui.tips").Tell(...) end
    local function on(event, action) Z.Events.Add(event, function(_, ...) action(...) end, Notices) end
    on("SHOW_TIPS", tell)
    on("ShowSkillUsingFailedMsg", function(id)
        Sounds:Play("UI_Refuse")
        tell(id)
    end)
    on("ON_ENERGY_ALERT", function() tell(OUT_OF_BREATH) end)
    on("OnParkourStylePushItem", function(id)
        local style = require("utility.table_manager").ParkourStyleActionTableMgr:GetRow(id)
        if style then tell(JUMPED, { [0] = style.Name }) end
    end)
    on("CUTSCENE_HIDE_UI", function(isHidden)
        films = films + (isHidden and 1 or -1)
        local isFilm = films > 0
        if isFilm == Notices.isFilm then return end
        Notices.isFilm = isFilm
        hold({ "tips", "new_level" }, isFilm)
    end)
    on("BLACK_FADE_IN", function(atOnce, isWhite) Z.UIMgr:Open("curtain", { isDrawn = true, atOnce = atOnce, isWhite = isWhite }) end)
    on("BLACK_FADE_OUT", function(atOnce)
        if Z.UIMgr:IsActive("curtain") then Z.UIMgr:Open("curtain", { atOnce = atOnce }) end
    end)
    on("SET_BACK_GROUND", function(picture)
        if picture.IsOn or Z.UIMgr:IsActive("story_picture") then Z.UIMgr:Open("story_picture", picture) end
    end)
    on("OPEN_STORY_MESSAGE_VIEW", function(id) Z.UIMgr:Open("story_message", id) end)
    on("OPEN_CUTSCENE_QTE_CLICK_ONCE", function(id, place, _, _, icon) Prompts.Ask({ id = id, deed = "once", x = place.x, y = place.y, icon = icon }) end)
    on("OPEN_CUTSCENE_QTE_CLICK_MULTI", function(id, x, y, clicks) Prompts.Ask({ id = id, deed = "often", x = x, y = y, left = clicks }) end)
    on("OPEN_CUTSCENE_QTE_LONG_PRESS", function(id, x, y, seconds) Prompts.Ask({ id = id, deed = "long", x = x, y = y, seconds = seconds }) end)
    on("OPEN_CUTSCENE_QTE_SLIDE", function(id, x, y) Prompts.Ask({ id = id, deed = "aside", x = x, y = y }) end)
    on("CutsceneQteFail", Prompts.Forget)
    on("OPEN_QUALITY_GRADE_SETTING_POPPUP_VIEW", function() Z.UIMgr:Open("settings") end)
    on("OPEN_WAITING", function() Notices.Wait("answer", true) end)
    on("CLOSE_WAITING", function() Notices.Wait("answer", false) end)
    on("ON_LOGOUT", function() waits = {} end)
    on("ON_OPEN_COUNTDOWN_TIPS", function(isShown, id, _, seconds)
        local tips = Z.UIMgr.open.tips
        if isShown then
            tell(id, { [0] = seconds })
        elseif tips and tips.argument.id == id then
            Z.UIMgr:Close("tips")
        end
    end)
end

return Notices
