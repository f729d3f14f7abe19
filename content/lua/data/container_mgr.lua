-- Everything that the server tells about the player's character: Z.ContainerMgr.CharSerialize.roleLevel.level
-- "CHAR_DATA_CHANGED" follows each change.
local pb = require("net.messages")
local Mirror = require("data.mirror")

local CHAR_DATA = "Zproto.CharSerialize"
local WORLD_NTF, SYNC_CONTAINER_DATA = 1664308034, 21

local ContainerMgr = {}

local function onNotify(call)
    if call:GetMethodId() ~= SYNC_CONTAINER_DATA then return end
    local data = pb.decode("Zproto.WorldNtf.SyncContainerData", call:GetCallData()).VData
    local isNew = ContainerMgr.CharSerialize == nil
    ContainerMgr.CharSerialize = Mirror.Copy(CHAR_DATA, data)
    -- A lost connection brings the data anew.
    if isNew then
        Orvex.Utility.LocalUserDataManager.InitCharacterLocalUserData(data.CharId)
        Orvex.LuaAsyncBridge.CharEnter(data.CharId)
        -- The character's keys are there now; screens that name keys were there before.
        Z.Events.Send("SETTINGS_CHANGED")
    end
    Z.Events.Send("CHAR_DATA_CHANGED")
end

local function onChange(address, size)
    if not ContainerMgr.CharSerialize then return end
    Mirror.Merge(CHAR_DATA, ContainerMgr.CharSerialize, address, size)
    Z.Events.Send("CHAR_DATA_CHANGED")
end

-- The player has left the character.
function ContainerMgr.Clear()
    if ContainerMgr.CharSerialize then
        Orvex.LuaAsyncBridge.CharExit()
        Orvex.Utility.LocalUserDataManager.UnInitCharacterLocalUserData()
    end
    ContainerMgr.CharSerialize = nil
end

function ContainerMgr.Init()
    local notifications = Quilmet.ZRpc.ZLuaStub.New()
    notifications:Init(WORLD_NTF, "WorldNtf", nil, onNotify)
    Quilmet.ZRpc.ZRpcCtrl.AddLuaStub(notifications)
    Orvex.ZGame.DI.DIScopeManager.Instance.LuaBridgeService.ContainerSyncService.OnSync = onChange
end

return ContainerMgr
