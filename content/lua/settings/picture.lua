local Quality = Orvex.Utility.Quality.QualityGradeSetting
local Screen, Displays = Orvex.Launch.ResolutionManager, Orvex.Utility.GameDisplayInfoUtil
local Lang = Orvex.Module.StringPoolManager.Lang
local Notices = require("ui.notices")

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

-- The next frame takes long: one before it tells the player to wait.
local function waiting(change)
    Notices.Wait("picture", true)
    StartCoroutine(function()
        repeat WaitForSeconds(0) until not Z.UIMgr.open.waiting or Z.UIMgr.open.waiting.isReady
        WaitForSeconds(0)
        change()
        WaitForSeconds(0.1)
        Notices.Wait("picture", false)
    end)
end

local grades = { "QualityLow", "QualityMedium", "QualityHigh", "QualityVeryHigh" }

-- What a grade is made of. Whoever changes a part of it has a grade of his own.
local function part(name, member, keys)
    return {
        name = name,
        choices = texts(keys),
        get = function() return Quality[member] + 1 end,
        set = function(place)
            Quality[member] = place - 1
            Z.Events.Send("SETTINGS_CHANGED")
        end,
    }
end

local function switch(name, member)
    return { name = name, switch = true, get = function() return Quality[member] end, set = function(isOn) Quality[member] = isOn end }
end

-- The numbers of those that differ here: none, one that looks at a single frame, one that gathers frames.
local upscalers = { 0, 3, 6 }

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
            choices = function()
                local names = texts(grades)()
                if Quality.QualityGrade == #grades then table.insert(names, Lang("QualityOwn")) end
                return names
            end,
            get = function() return Quality.QualityGrade + 1 end,
            set = function(place)
                waiting(function()
                    Quality.QualityGrade = place - 1
                    Orvex.LuaAsyncBridge.ImportEffectLimitGradeConf()
                    Z.Events.Send("SETTINGS_CHANGED")
                end)
            end,
        },
        {
            name = "SettingsFrames",
            choices = function() return { "30", "45", "60", "90", "120", Lang("FramesUnlimited") } end,
            get = function() return Quality.FrameRate + 1 end,
            set = function(place) Quality.FrameRate = place - 1 end,
        },
        { title = "SettingsDetails" },
        part("SettingsShadows", "ShadowGrade", { "QualityOff", "QualityLow", "QualityMedium", "QualityHigh" }),
        part("SettingsPostEffects", "PostEffectGrade", grades),
        part("SettingsLand", "SceneDetailGrade", grades),
        part("SettingsPeople", "CharDetailGrade", grades),
        part("SettingsSkillEffects", "EffectDetailGrade", grades),
        switch("SettingsOutlines", "EnableOutline"),
        switch("SettingsSmoothEdges", "EnableAA"),
        switch("SettingsGlow", "EnableBloom"),
        switch("SettingsFlares", "EnableBloomLensflare"),
        switch("SettingsReflections", "EnableSsr"),
        switch("SettingsMist", "EnableVolumeFog"),
        switch("SettingsSunbeams", "EnableLightScattering"),
        switch("SettingsMotionBlur", "EnableMotionBlur"),
        {
            name = "SettingsEnlarge",
            choices = texts({ "QualityOff", "EnlargeSingle", "EnlargeGathered" }),
            get = function()
                local present = Quality.UpScaleGrade
                return present == 0 and 1 or present <= 3 and 2 or 3
            end,
            set = function(place) Quality.UpScaleGrade = upscalers[place] end,
        },
        {
            name = "SettingsSharpness",
            range = { 0, 100 },
            get = function() return math.floor(Quality.ApplySharpness * 100 + 0.5) end,
            set = function(value) Quality.ApplySharpness = value / 100 end,
        },
    },
}
