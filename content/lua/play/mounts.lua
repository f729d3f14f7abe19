-- Calls mounts, and sends them away.
local Deeds, Service = require("play.deeds"), require("net.service")
local Rows = require("utility.table_manager").VehicleBaseTableMgr
local Statuses, Input = Orvex.ZGame.ZStatusSwitchMgr.Instance, Orvex.ZInput.ZInputManager.Instance
local Bridge, Entities = Orvex.LuaAsyncBridge, Orvex.ZGame.ZEntityMgr.Instance
local KEY, JUST_PRESSED = 62, Orvex.ZInput.EInputActionEventType.ButtonJustPressed
-- Numbers of statuses: on foot, waving, and waiting for a mount.
local STANDING, ACTING, ASKING = 0, 8, 40
local NOT_NOW, NO_ROOM, TOO_DEEP = 3203, 10301, 10302
local PATIENCE, GLANCE = 5, 0.1
local rides = Service.New("Rides", 78136900, { GetOn = 1, SitUp = 2 })

local Mounts = { Kinds = { 301, 302, 303 } }
local asked = 0
-- The kind of the last one.
local called

function Mounts.Row(kind) return Rows:GetRow(kind) end

local function tell(id) Z.UIMgr:Open("tips", { id = id }) end

-- What a refused wish forbade is free again.
local function forget(wish)
    if wish == asked then Statuses:SetStateActive(ASKING, false) end
end

-- The client gets on only while it waits for an answer, and a second wish would end that. False if there is none.
local function ask(method, request)
    if Statuses:GetStateActive(ASKING) then return false end
    if not Statuses:CheckSwitchEnable(ASKING) then return tell(NOT_NOW) end
    Statuses:SwitchToState(ASKING)
    Statuses:SetStateActive(ASKING, true)
    asked = asked + 1
    local wish = asked
    StartCoroutine(function()
        WaitForSeconds(PATIENCE)
        forget(wish)
    end)
    StartCoroutine(function()
        local reply = rides:Call(method, "Zrides." .. method .. "Request", request, "Zrides.RideReply")
        if reply and reply.Result == 0 then return end
        forget(wish)
        tell(NOT_NOW)
    end)
    return true
end

-- False where there is no place for it.
function Mounts.Call(kind)
    local fault = not Bridge.CheckCanRideUpInWater(kind) and TOO_DEEP or not Bridge.CheckVehicleCanSummon(kind) and NO_ROOM
    if fault then
        tell(fault)
        return false
    end
    if ask("GetOn", { Kind = kind }) then called = kind end
    return true
end

-- The kind of what the player leads; nil on foot.
function Mounts.Ridden()
    local player = Entities.PlayerEnt
    return player and player.IsRidingControl and called or nil
end

-- Behind somebody who has another saddle.
function Deeds.scripts.sit_up(uuid) ask("SitUp", { Whose = uuid }) end

-- Ends a wave or a dance. False if there was none.
function Mounts.EndAct()
    local isActing = Statuses:GetStateActive(ACTING)
    if isActing then Statuses:SwitchToState(STANDING) end
    return isActing
end

function Mounts.GetOff()
    -- The mount hears of it only when nothing else is going on.
    Mounts.EndAct()
    Statuses:SwitchToState(STANDING)
end

-- Acts at once on foot, or as soon as the player stands beside his mount.
function Mounts.Afoot(act)
    if not Mounts.Ridden() then return act() end
    Mounts.GetOff()
    StartCoroutine(function()
        for _ = 1, PATIENCE / GLANCE do
            WaitForSeconds(GLANCE)
            if not Entities.PlayerEnt then return end
            if not Entities.PlayerEnt.IsRiding and Statuses:GetStateActive(STANDING) then return act() end
        end
    end)
end

-- Calls one, or gets off the one that there is.
function Mounts.Switch()
    local player = Entities.PlayerEnt
    if player and not player.IsRiding then Z.UIMgr:Press("mounts") elseif Z.UIMgr:HearsKey("mounts") then Mounts.GetOff() end
end

function Mounts.Init() Input:AddInputEventDelegate(function() Mounts.Switch() end, JUST_PRESSED, KEY) end

return Mounts
