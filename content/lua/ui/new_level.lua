-- Tells of a new level: its number comes down like a seal, stays for a moment and goes. Where it brings something new there is time to read.
-- A talk or a film takes it away; whoever had no time to read it is told again afterwards.
local Levels = require("utility.table_manager").PlayerLevelTableMgr
local Keys, Notices = require("play.keys"), require("ui.notices")
local LARGE, FALL, STAY, READ, FADE, BURN = 1.6, 0.25, 3, 8, 0.5, 1.2
-- After a talk or a film, since the next one may follow.
local PAUSE = 2
local GOLD = { r = 1, g = 0.84, b = 0.5, a = 1 }
local Sounds = Orvex.ZAdare.ZAdareMgr.Instance
local NewLevel = class("NewLevel", require("ui.view"))

-- Opens whenever the player's level rises while he plays; another character's level is none of this one's.
function NewLevel.Init()
    local character, level
    Z.Events.Add("CHAR_DATA_CHANGED", function()
        local data = Z.ContainerMgr.CharSerialize
        if not data then return end
        local now = data.roleLevel.level
        if character == data.charId and now > level then Z.UIMgr:Open("new_level", now) end
        character, level = data.charId, now
    end, NewLevel)
end

function NewLevel:Hold(isHeld)
    if self.isRead then return self:Close() end
    local waits = {}
    self.turn = waits
    if isHeld then return self.ui.motween_all:DoCanvasGroup(0, 0, false, nil) end
    self:After(PAUSE, function()
        if self.turn == waits then self:OnShow(self.argument) end
    end)
end

function NewLevel:OnShow(level)
    self.isRead = false
    if Notices.isTalk or Notices.MustWait() then return end
    self.ui.lab_level.text = tostring(level)
    self:Text(self.ui.lab_title, "NewLevel", level)
    local isNews = Levels:GetRow(level).ExplainText ~= ""
    local stay = isNews and READ or STAY
    self.ui.comp_gain.Scenode:SetActive(isNews)
    self:Text(self.ui.lab_gain, function() return Keys.Fill(Levels:GetRow(level).ExplainText) end)
    Sounds:Play("UI_LevelUp")
    local seal, all = self.ui.motween_seal, self.ui.motween_all
    seal.Transform.LocalScale = Vector3.New(LARGE, LARGE, 1)
    seal:DoScale(Vector3.New(1, 1, 1), FALL, false)
    all:DoCanvasGroup(1, FALL, false, nil)
    local runes = self.ui.effimg_runes
    runes:SetColor(GOLD)
    local function burn(share) runes.Disslution = share end
    all:DoFloat(0, 1, BURN, burn, false)
    local shown = {}
    self.turn = shown
    self:After(STAY, function()
        if self.turn == shown then self.isRead = true end
    end)
    self:After(stay - BURN, function()
        if self.turn == shown then all:DoFloat(1, 0, BURN, burn, false) end
    end)
    self:After(stay, function()
        if self.turn == shown then all:DoCanvasGroup(0, FADE, false, function() self:Close() end) end
    end)
end

return NewLevel
