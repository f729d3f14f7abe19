-- What the player does with others, and the character by itself.
local Deeds = require("play.deeds")
local Input, Actions, Minds = Orvex.ZInput.PlayerInputController.Instance, Orvex.ZAnim.ZAnimActionPlayMgr.Instance, Orvex.ZGame.ZAIMgr.Instance
local DANCE, CALL = 16, 25
local Company = {}

-- Joins those who do it already.
Deeds.begin[DANCE] = function(_, action) Actions:PlayAction(tonumber(action), true, 0, -1, false, 0, true) end

Deeds.begin[CALL] = function(uuid, event) Minds:SendEvent(uuid, tonumber(event)) end

function Company.Init()
    -- The key switches the automatic battle on by itself, but not off.
    Z.Events.Add("AutoBattleChange", function(_, isOn)
        if not isOn then Input:FlagSkill(0, false) end
    end, Company)
end

return Company
