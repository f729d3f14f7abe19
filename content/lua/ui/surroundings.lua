-- Names of the players around, and that of an area which the player walks into.
local Areas = require("utility.table_manager").SceneAreaTableMgr
local Map = require("vm.map")
local FADE, STAY = 0.6, 2.5

local Surroundings = class("Surroundings")

function Surroundings:OnOpen()
    self.ui.motween_area.CanvasGroup.Alpha = 0
    Z.Events.Add("ShowMapAreaName", self.ShowArea, self)
end

function Surroundings:ShowArea()
    local area = Areas:GetRow(Map.area)
    if not area then return end
    self.ui.lab_area.text = area.Name
    local tween = self.ui.motween_area
    tween:DoCanvasGroup(1, FADE, false, function()
        StartCoroutine(function()
            WaitForSeconds(STAY)
            if Z.UIMgr:IsActive("surroundings") then tween:DoCanvasGroup(0, FADE, false, nil) end
        end)
    end)
end

return Surroundings
