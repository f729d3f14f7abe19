-- Names the keys when the player walks for the first time on this device.
local Device, Scope, WasShown = Orvex.Utility.LocalUserDataManager, 0, "KEYS_SHOWN"
local FirstWalk = {}

function FirstWalk.Init()
    Z.Events.Add("OnSceneSwitchComplete", function()
        if not require("login.session").IsIn() or Device.GetBoolByLua(Scope, WasShown) then return end
        Device.SetBoolByLua(Scope, WasShown, true)
        Z.UIMgr:Open("keys_note")
    end, FirstWalk)
end

return FirstWalk
