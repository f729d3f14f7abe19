-- The player feels blows in his gamepad: those that he takes more than his own.
local Pads = Orvex.ZInput.ZJoystickManager.Instance

return {
    Init = function()
        Z.Events.Add("PLAYER_HITS", function() Pads:Hum(0, 0.4, 0.08) end)
        Z.Events.Add("ON_NORMAL_HIT_BUFF", function() Pads:Hum(0.7, 0.3, 0.2) end)
    end,
}
