local Quality = Orvex.Utility.Quality.QualityGradeSetting
local Lang = Orvex.Module.StringPoolManager.Lang

local function texts(keys)
    return function()
        local result = {}
        for i, key in ipairs(keys) do result[i] = Lang(key) end
        return result
    end
end

return {
    title = "SettingsPicture",
    rows = {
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
