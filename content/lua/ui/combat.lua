-- What can be used in a fight, each with the key that it has now.
local KeyHint = require("ui.key_hint")
local Input, Fingers = Orvex.ZInput.PlayerInputController.Instance, Orvex.ZInput.ZTouchManager.Instance
local Fights, Entities = Orvex.ZGame.ZBattleUtils, Orvex.ZGame.ZEntityMgr.Instance
local Attributes = require("play.attributes")
local DASH = 4
-- How many dashes there were in a row, and how many there may be.
local DASHES, MOST_DASHES = Orvex.ZGame.EAttrLocalType.EAttrRushCount, 272
local FAINT = 0.4
local SHAKE, WIDE, TURNS = 0.35, 9, 22
local Combat = class("Combat", require("ui.view"))

-- Slots of skills and the actions that use them.
local skills = { attack = { slot = 1, action = 7 }, first = { slot = 3, action = 8 }, second = { slot = 4, action = 9 }, third = { slot = 5, action = 10 } }

local function shake(body)
    local rect = body.RectTransform
    body:DoFloat(0, 1, SHAKE, function(time) rect.AnchoredPosition = { x = WIDE * (1 - time) * math.sin(TURNS * time), y = 0 } end, false)
end

function Combat:OnOpen()
    local hints = { [self.ui.dash] = DASH }
    for name, skill in pairs(skills) do
        local ui = self.ui[name]
        hints[ui] = skill.action
        ui.slot:Init()
        ui.slot:SetSlotKey(skill.slot)
        ui.slot:AddRefusedListener(function() shake(ui.motween_body) end)
        self:Press(ui, function(isPressed) Input:Attack(skill.slot, isPressed) end)
    end
    self:Press(self.ui.dash, function(isPressed) Input:Rush(isPressed) end)
    Attributes.FollowPlayer(self, { Attributes.LOCAL | DASHES, MOST_DASHES }, self.ShowDash)
    self:On("OnUIPlayEffect", self.ShowEffect)
    self:On("FINGERS_CHANGED", self.ShowFingers)
    self:ShowFingers()
    KeyHint.Follow(self, hints)
    self:GiveWay(self.ui.group)
end

function Combat:Press(ui, deed)
    ui.touch.onDown:AddListener(function() if self.ui.group.Interactable then deed(true) end end)
    ui.touch.onUp:AddListener(function() deed(false) end)
end

-- Faint as long as a dash would be refused.
function Combat:ShowDash(player)
    local dashes = player:GetLuaLocalAttr(DASHES)
    self.ui.dash.group.Alpha = (dashes and dashes.Value or 0) < Attributes.Of(player, MOST_DASHES) and 1 or FAINT
end

-- Of what a skill or buff does, on the button of a slot or of whoever holds the skill.
function Combat:ShowEffect(skill, slot, name, isPlaying)
    for part, one in pairs(skills) do
        if one.slot == slot or slot == 0 and Fights.GetSkillIdBySlot(Entities.PlayerEnt, one.slot) == skill then
            local effect = self.ui[part].eff_deed
            if isPlaying then effect:CreatEFFGO(name, Vector3.New(0, 0, 0), true) else effect:ReleseEffGo() end
        end
    end
end

-- The mouse strikes wherever it is; fingers need the buttons.
function Combat:ShowFingers() self.ui.group.BlocksRaycasts = Fingers.IsByFinger end

function Combat:OnClose()
    for name in pairs(skills) do self.ui[name].slot:UnInit() end
end

return Combat
