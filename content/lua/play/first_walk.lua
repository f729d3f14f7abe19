-- Names the keys when the player walks for the first time on this device, and once more those for running to somebody who still stands there.
local Keys = require("play.keys")
local Device, Scope, WasShown = Orvex.Utility.LocalUserDataManager, 0, "KEYS_SHOWN"
local Entities = Orvex.ZGame.ZEntityMgr.Instance
local RUN, RUN_ON_PAD, PATIENCE, STEP = 907, 920, 20, 1
local FirstWalk = {}

local function place()
    local player = Entities.PlayerEnt
    return player and player:GetLocalAttrVirtualPos()
end

local function remind()
    local from = place()
    repeat WaitForSeconds(PATIENCE) until Z.UIMgr:HearsKey("keys_note")
    local now = place()
    if not from or not now or math.abs(now.x - from.x) + math.abs(now.z - from.z) > STEP then return end
    Z.UIMgr:Open("tips", { id = Keys.IsOnPad() and RUN_ON_PAD or RUN, values = { [0] = Keys.Names(Keys.Actions[1]) } })
end

function FirstWalk.Init()
    Z.Events.Add("OnSceneSwitchComplete", function()
        if not require("login.session").IsIn() or Device.GetBoolByLua(Scope, WasShown) then return end
        Device.SetBoolByLua(Scope, WasShown, true)
        Z.UIMgr:Open("keys_note")
        StartCoroutine(remind)
    end, FirstWalk)
end

return FirstWalk
