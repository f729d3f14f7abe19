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

-- A window takes any size; those that the display knows are offered.
local function sizes()
    local result = { { Width = Screen.CurResolutionWidth, Height = Screen.CurResolutionHeight } }
    local all = Displays.GetAllScreenResolutions()
    for i = 0, all.Count - 1 do
        if all[i].Width ~= result[1].Width or all[i].Height ~= result[1].Height then table.insert(result, all[i]) end
    end
    table.sort(result, function(a, b) return a.Width * a.Height < b.Width * b.Height end)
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
                for i, size in ipairs(sizes()) do names[i] = size.Width .. " × " .. size.Height end
                return names
            end,
            get = function()
                for i, size in ipairs(sizes()) do
                    if size.Width == Screen.CurResolutionWidth and size.Height == Screen.CurResolutionHeight then return i end
                end
            end,
            set = function(place)
                local size = sizes()[place]
                Screen.SetResolution(size.Width, size.Height, Screen.IsFullScreen)
                Z.Events.Send("SETTINGS_CHANGED")
            end,
        },
        {
            name = "SettingsQuality",
            choices = texts({ "QualityLow", "QualityMedium", "QualityHigh", "QualityVeryHigh" }),
            get = function() return Quality.QualityGrade + 1 end,
            set = function(place) Quality.QualityGrade = place - 1 end,
        },
        {
            name = "SettingsFrames",
            choices = function() return { "30", "45", "60", "90", "120", Lang("FramesUnlimited") } end,
            get = function() return Quality.FrameRate + 1 end,
            set = function(place) Quality.FrameRate = place - 1 end,
        },
    },
}
