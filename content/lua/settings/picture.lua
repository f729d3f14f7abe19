local Quality = Orvex.Utility.Quality.QualityGradeSetting
local Screen, Displays = Orvex.Launch.ResolutionManager, Orvex.Utility.GameDisplayInfoUtil
local Lang = Orvex.Module.StringPoolManager.Lang

local function texts(keys)
    return function()
        local result = {}
        for i, key in ipairs(keys) do result[i] = Lang(key) end
        return result
    end
end

-- What the display has room for, and what the window has now.
local known = { { 1280, 720 }, { 1366, 768 }, { 1600, 900 }, { 1920, 1080 }, { 2560, 1440 }, { 3840, 2160 } }
local function sizes()
    local now = { Screen.CurResolutionWidth, Screen.CurResolutionHeight }
    local _, _, width, height = Displays.GetMainDisplay()
    local result = { now }
    for _, size in ipairs(known) do
        if size[1] <= width and size[2] <= height and (size[1] ~= now[1] or size[2] ~= now[2]) then table.insert(result, size) end
    end
    table.sort(result, function(a, b) return a[1] * a[2] < b[1] * b[2] end)
    return result
end

return {
    title = "SettingsPicture",
    rows = {
        {
            name = "SettingsFullScreen",
            switch = true,
            get = function() return Screen.IsFullScreen end,
            set = function(isOn) Screen.SetResolution(Screen.CurResolutionWidth, Screen.CurResolutionHeight, isOn) end,
        },
        {
            name = "SettingsSize",
            choices = function()
                local names = {}
                for i, size in ipairs(sizes()) do names[i] = size[1] .. " × " .. size[2] end
                return names
            end,
            get = function()
                for i, size in ipairs(sizes()) do
                    if size[1] == Screen.CurResolutionWidth and size[2] == Screen.CurResolutionHeight then return i end
                end
            end,
            set = function(place)
                local size = sizes()[place]
                Screen.SetResolution(size[1], size[2], Screen.IsFullScreen)
                Z.Events.Send("SETTINGS_CHANGED")
            end,
        },
        {
            name = "SettingsQuality",
            choices = texts({ "QualityLow", "QualityMedium", "QualityHigh", "QualityVeryHigh" }),
            get = function() return Quality.QualityGrade + 1 end,
            set = function(place)
                Quality.QualityGrade = place - 1
                Orvex.LuaAsyncBridge.ImportEffectLimitGradeConf()
            end,
        },
        {
            name = "SettingsFrames",
            choices = function() return { "30", "45", "60", "90", "120", Lang("FramesUnlimited") } end,
            get = function() return Quality.FrameRate + 1 end,
            set = function(place) Quality.FrameRate = place - 1 end,
        },
    },
}
