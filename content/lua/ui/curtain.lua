-- Black or white over the picture, while something else takes its place.
local SECONDS = 0.4
local Curtain = class("Curtain", require("ui.view"))

function Curtain:OnShow(way)
    if way.isDrawn then self.ui.img_white.Scenode:SetActive(way.isWhite == true) end
    self.ui.motween_cloth:DoCanvasGroup(way.isDrawn and 1 or 0, way.atOnce and 0 or SECONDS, false, function()
        if not way.isDrawn and self.argument == way then self:Close() end
    end)
end

return Curtain
