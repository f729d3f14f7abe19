-- Begins and ends furnishing a home, which those may do who live there.
local Input, KEY, JUST_PRESSED = Orvex.ZInput.ZInputManager.Instance, 98, Orvex.ZInput.EInputActionEventType.ButtonJustPressed
local ENTERED, STANDING, FURNISHING, NOT_YOURS, PLOT = 16, 0, 32, 10501, 1
local GARDEN, ROOMS = 7, 8
local Entities = Orvex.ZGame.ZEntityMgr.Instance
-- States: jumps, falls, floats, glides, runs up a wall.
local AIRBORNE = { [3] = true, [14] = true, [16] = true, [17] = true, [18] = true }
local Device, Scope, WAS_TOLD, HOW = Orvex.Utility.LocalUserDataManager, 0, "HOME_KEY_SHOWN", 10507
local Scenes, Map = require("utility.table_manager").SceneTableMgr, require("vm.map")
local Keys, world = require("play.keys"), require("net.world")
local calls = require("net.service").New("Homes", 78137100, { Decorate = 1 })
local Homes = {}

function Homes.Service() return Orvex.ZGame.DI.DIScopeManager.Instance.LuaBridgeService.HomeService end

function Homes.IsHome(scene)
    local kind = Scenes:GetRow(scene).SceneSubType
    return kind == GARDEN or kind == ROOMS
end

-- The home of the player; 0 for none.
function Homes.Id()
    local data = Z.ContainerMgr.CharSerialize
    return data and data.communityHomeInfo and data.communityHomeInfo.homelandId or 0
end

-- Whose it is and how it is decorated; nil without an answer. Waits for it.
function Homes.Describe()
    local reply = world:Call("CommunityGetHomeLandBaseInfo", "Zproto.World.CommunityGetHomeLandBaseInfo", {}, "Zproto.CommunityGetHomeLandBaseInfoReply")
    return reply and reply.HomelandBaseInfo
end

-- Changes the light or the paint of where the player is, or only of a partition. What is left out stays.
function Homes.Decorate(info, partition)
    StartCoroutine(function()
        local reply = calls:Call("Decorate", "Zhomes.DecorateRequest", { Info = info, Piece = partition }, "Zhomes.DecorateReply")
        if reply and (reply.Result or 0) ~= 0 then Z.UIMgr:Open("tips", { id = reply.Result }) end
    end)
end

local function ask(state, refused)
    StartCoroutine(function()
        if world:Order("ChangeCharFunctionState", "Zproto.World.ChangeCharFunctionState", { StateType = state }) ~= 0 and refused then refused() end
    end)
end

function Homes.Begin()
    ask(FURNISHING, function() Z.UIMgr:Open("tips", { id = NOT_YOURS }) end)
end

function Homes.End() ask(STANDING) end

-- The server has the last word: whoever is in another state, for whatever reason, edits no more.
local function follow(_, event, state)
    if event ~= ENTERED then return end
    if state ~= FURNISHING then return Z.UIMgr:Close("home_editor") end
    if Homes.Service():EnterEditState(Homes.Id(), PLOT) then Z.UIMgr:Open("home_editor") else Homes.End() end
end

-- Who is at home for the first time on this device hears which key furnishes it.
local function tell()
    if not Map.scene or not Homes.IsHome(Map.scene) or Device.GetBoolByLua(Scope, WAS_TOLD) then return end
    Device.SetBoolByLua(Scope, WAS_TOLD, true)
    Z.UIMgr:Open("tips", { id = HOW, values = { [0] = Keys.Names({ id = KEY, names = {} }) } })
end

local function isAirborne()
    local player = Entities.PlayerEnt
    return player and AIRBORNE[player:GetLuaLocalAttrState()]
end

function Homes.Init()
    Input:AddInputEventDelegate(function()
        local editor = Z.UIMgr.open.home_editor
        if editor then editor:Done() elseif Z.UIMgr:HearsKey("home_editor") and not isAirborne() then Homes.Begin() end
    end, JUST_PRESSED, KEY)
    Z.Events.Add("level_event", follow)
    Z.Events.Add("OnSceneSwitchComplete", tell)
end

return Homes
