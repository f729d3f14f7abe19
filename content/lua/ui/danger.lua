-- Warns of a skill that is about to strike the player: its name, and the time that is left to get away.
local Skills = require("utility.table_manager").SkillTableMgr
local Danger = class("Danger", require("ui.view"))

function Danger.Init()
    Z.Events.Add("ShowSkillWarning", function(_, _, seconds, _, skill) Z.UIMgr:Open("danger", { skill = skill, seconds = seconds }) end, Danger)
    Z.Events.Add("HideSkillWarning", function() Z.UIMgr:Close("danger") end, Danger)
end

function Danger:OnShow(strike)
    if not strike then return end
    self:Text(self.ui.lab_name, function() return Skills:GetRow(strike.skill).Name end)
    self.ui.motween_left:DoFloat(1, 0, strike.seconds, function(share) self.ui.img_left.FillAmount = share end, false)
end

return Danger
