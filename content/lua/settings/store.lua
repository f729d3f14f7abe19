-- Settings by their numbers in SettingsTable. What the player chose is kept on the device.
local Rows = require("utility.table_manager").SettingsTableMgr
local Device, Scope = Orvex.Utility.LocalUserDataManager, 0

local Store = {}

local function keyOf(id) return "Morv_SETID_" .. id end

function Store.Get(id) return Device.GetFloatByLua(Scope, keyOf(id), tonumber(Rows:GetRow(id).Value)) end

function Store.Set(id, value) Device.SetFloatByLua(Scope, keyOf(id), value) end

function Store.GetWhole(id) return Device.GetIntByLua(Scope, keyOf(id), math.tointeger(tonumber(Rows:GetRow(id).Value))) end

function Store.SetWhole(id, value) Device.SetIntByLua(Scope, keyOf(id), value) end

function Store.GetText(id) return Device.GetStringByLua(Scope, keyOf(id), Rows:GetRow(id).Value) end

function Store.SetText(id, value) Device.SetStringByLua(Scope, keyOf(id), value) end

function Store.Save() Device.Save() end

-- A row that switches all of them.
function Store.Switch(name, ...)
    local ids = { ... }
    return {
        name = name,
        switch = true,
        get = function() return Store.GetWhole(ids[1]) > 0 end,
        set = function(isOn)
            for _, id in ipairs(ids) do Store.SetWhole(id, isOn and 1 or 0) end
        end,
    }
end

return Store
