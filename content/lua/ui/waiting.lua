-- A ring that glows while the server is asked for something.
local Waiting = class("Waiting", require("ui.view"))

function Waiting:OnOpen()
    self.ui.motween_ring.CanvasGroup.Alpha = 1
    self.ui.motween_ring:DoCanvasGroupYoyo(0.2, 0.7, false)
end

return Waiting
