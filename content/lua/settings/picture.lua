local Quality = Orvex.Utility.Quality.QualityGradeSetting
local Lang = Orvex.Module.StringPoolManager.Lang
local Notices, Window, Store = require("ui.notices"), require("settings.window"), require("settings.store")

local function texts(keys)
    return function()
        local result = {}
        for i, key in ipairs(keys) do result[i] = Lang(key) end
        return result
    end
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

-- What a grade is made of. Whoever changes a part of it has a grade of his own. prepare: gets the part's new grade
local function part(name, member, keys, prepare)
    return {
        name = name,
        choices = texts(keys),
        get = function() return Quality[member] + 1 end,
        set = function(place)
            if prepare then prepare(place - 1) end
            Quality[member] = place - 1
            Z.Events.Send("SETTINGS_CHANGED")
        end,
    }
end

-- One's own effects and those of enemies are as rich as the grade has them, those of all others a step less.
local function enrich(grade)
    for id = 3001, 3005 do Store.SetText(id, ("%d"):format(id < 3003 and grade or math.max(grade - 1, 0))) end
    Orvex.LuaAsyncBridge.ImportEffectLimitGradeConf()
end

local function switch(name, member)
    return { name = name, switch = true, get = function() return Quality[member] end, set = function(isOn) Quality[member] = isOn end }
end

-- The numbers of those that differ here: none, one that looks at a single frame, one that gathers frames.
local upscalers = { 0, 3, 6 }

-- How many others are shown: the number that stands for all comes last.
local crowds = { 10, 20, 30, 40, 60, 100, 500 }

return {
    rows = {
        Window.Full,
        Window.Size,
        Window.Display,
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
                    -- The player's own grade has effects already.
                    if place <= #grades then enrich(place - 1) end
                    Quality.QualityGrade = place - 1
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
        {
            name = "SettingsCrowd",
            choices = function()
                local names = {}
                for i, count in ipairs(crowds) do names[i] = tostring(count) end
                names[#names] = Lang("NumbersAll")
                return names
            end,
            get = function()
                for i, count in ipairs(crowds) do
                    if count >= Quality.CharLimit then return i end
                end
                return #crowds
            end,
            set = function(place) Quality.CharLimit = crowds[place] end,
        },
        part("SettingsSkillEffects", "EffectDetailGrade", grades, enrich),
        switch("SettingsOutlines", "EnableOutline"),
        switch("SettingsSmoothEdges", "EnableAA"),
        switch("SettingsGlow", "EnableBloom"),
        switch("SettingsFlares", "EnableBloomLensflare"),
        switch("SettingsReflections", "EnableSsr"),
        switch("SettingsMist", "EnableVolumeFog"),
        switch("SettingsSunbeams", "EnableLightScattering"),
        switch("SettingsMotionBlur", "EnableMotionBlur"),
        {
            name = "SettingsInnerSize",
            choices = function()
                local names = { "480", "560", "640", "720", "800", "880", "960", "1080" }
                table.insert(names, Lang("InnerSizeWhole"))
                return names
            end,
            get = function() return Quality.ResolutionHeight + 1 end,
            set = function(place) Quality.ResolutionHeight = place - 1 end,
        },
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
