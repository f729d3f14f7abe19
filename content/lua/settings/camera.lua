local Store = require("settings.store")
local Bridge, Member = Orvex.LuaAsyncBridge, Orvex.ZGame.EContextMember

-- In percent of the usual speed: sideways, and up and down.
local speeds = { [1005] = Member.CameraRotRateX, [1006] = Member.CameraRotRateY }

local function speed(name, id)
    return {
        name = name,
        range = { 20, 300 },
        get = function() return Store.Get(id) end,
        set = function(value)
            Store.Set(id, value)
            Bridge.UpdatePlayerCameraSpeed(speeds[id], value / 100)
        end,
    }
end

local function switch(name, ...)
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

return {
    title = "SettingsCamera",
    rows = {
        speed("SettingsTurnSpeed", 1005),
        speed("SettingsTiltSpeed", 1006),
        switch("SettingsShaking", 1014, 1015),
        switch("SettingsSkillCamera", 1021),
        switch("SettingsLockTarget", 1001),
        switch("SettingsFreePointer", 1023),
    },
    -- A new camera has the usual speed.
    Init = function()
        Z.Events.Add("OnEnterScene", function()
            for id, member in pairs(speeds) do Bridge.UpdatePlayerCameraSpeed(member, Store.Get(id) / 100) end
        end, speeds)
    end,
}
