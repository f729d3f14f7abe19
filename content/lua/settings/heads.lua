-- What is written over heads, and how damage is told.
local Store = require("settings.store")
local Bridge, Lang = Orvex.LuaAsyncBridge, Orvex.Module.StringPoolManager.Lang
local HIDDEN, SHOWN = "1=0,2=0,3=0", "1=1,2=1,3=1"
local NO_NUMBERS, PLAIN_NUMBERS = 3010, 3011

local function names(name, id)
    return {
        name = name,
        switch = true,
        get = function() return Store.GetText(id):find("1=1", 1, true) ~= nil end,
        set = function(isOn)
            Store.SetText(id, isOn and SHOWN or HIDDEN)
            Bridge.RefreshHudSetting()
        end,
    }
end

return {
    rows = {
        names("SettingsOwnName", 4002),
        names("SettingsOtherNames", 4003),
        names("SettingsVillagerNames", 4004),
        {
            name = "SettingsQuestGlow",
            switch = true,
            get = function() return Store.GetWhole(4005) == 1 end,
            set = function(isOn) Store.SetWhole(4005, isOn and 1 or 0) end,
        },
        {
            name = "SettingsNumbers",
            choices = function() return { Lang("NumbersAll"), Lang("NumbersPlain"), Lang("NumbersNone") } end,
            get = function() return Store.GetWhole(NO_NUMBERS) == 1 and 3 or Store.GetWhole(PLAIN_NUMBERS) == 1 and 2 or 1 end,
            set = function(place)
                Store.SetWhole(NO_NUMBERS, place == 3 and 1 or 0)
                Store.SetWhole(PLAIN_NUMBERS, place == 2 and 1 or 0)
                Bridge.SetHudNumberClose(place == 3)
                Bridge.SetHudNumberSimple(place == 2)
            end,
        },
    },
}
