-- Chooses whom to ride.
local Riding = require("play.mounts")
local Mounts = class("Mounts", require("ui.view"))

function Mounts:OnOpen()
    self.ui.btn_away:AddListener(function() self:Close() end)
    for i, kind in ipairs(Riding.Kinds) do
        self:Text(self.ui["lab_" .. i], function() return Riding.Row(kind).Name end)
        self.ui["btn_" .. i]:AddListener(function()
            self:Close()
            Riding.Call(kind)
        end)
    end
end

return Mounts
