-- The rows that concern the window.
local Screen, Displays = Orvex.Launch.ResolutionManager, Orvex.Utility.GameDisplayInfoUtil

local function size() return { Screen.CurResolutionWidth, Screen.CurResolutionHeight } end

local function display()
    local own = Displays.GetCurrentScreenResolution()
    return own.Width, own.Height
end

-- What a window may have, if there is room; and what it had before it filled the display.
local windows, window = { { 1280, 720 }, { 1366, 768 }, { 1600, 900 }, { 1920, 1080 }, { 2560, 1440 }, { 3840, 2160 } }, nil

local function windowsWithin(width, height)
    local result = {}
    for _, other in ipairs(windows) do
        if other[1] <= width and other[2] <= height then table.insert(result, other) end
    end
    return result
end

local function fullSizes()
    local all, result = Displays.GetAllScreenResolutions(), {}
    for i = 0, all.Count - 1 do
        if Screen.HasShapeOfDisplay(all[i].Width, all[i].Height) then table.insert(result, { all[i].Width, all[i].Height }) end
    end
    return result
end

-- The present size is always among them.
local function sizes()
    local now, result = size(), {}
    for _, other in ipairs((Screen.IsFullScreen and fullSizes or windowsWithin)(display())) do
        if other[1] ~= now[1] or other[2] ~= now[2] then table.insert(result, other) end
    end
    table.insert(result, now)
    table.sort(result, function(a, b) return a[1] * a[2] < b[1] * b[2] end)
    return result
end

local function fill(isOn)
    local width, height = display()
    if not isOn then
        local smaller = windowsWithin(width - 1, height - 1)
        width, height = table.unpack(window or smaller[#smaller] or size())
    elseif not Screen.IsFullScreen then
        window = size()
    end
    Screen.SetResolution(width, height, isOn)
    Z.Events.Send("SETTINGS_CHANGED")
end

local function displays()
    VeltEngine.Display.GetLayout(Displays.GetAllDisplayInfo())
    return Displays.GetAllDisplayInfoName()
end

return {
    Full = {
        name = "SettingsFullScreen",
        switch = true,
        get = function() return Screen.IsFullScreen end,
        set = fill,
    },
    Size = {
        name = "SettingsSize",
        choices = function()
            local names = {}
            for i, other in ipairs(sizes()) do names[i] = other[1] .. " × " .. other[2] end
            return names
        end,
        get = function()
            for i, other in ipairs(sizes()) do
                if other[1] == Screen.CurResolutionWidth and other[2] == Screen.CurResolutionHeight then return i end
            end
        end,
        set = function(place)
            local chosen = sizes()[place]
            Screen.SetResolution(chosen[1], chosen[2], Screen.IsFullScreen)
            Z.Events.Send("SETTINGS_CHANGED")
        end,
    },
    Display = {
        name = "SettingsDisplay",
        isShown = function() return displays().Count > 1 end,
        choices = function()
            local all, names = displays(), {}
            for i = 0, all.Count - 1 do names[i + 1] = i + 1 .. "  " .. all[i] end
            return names
        end,
        get = function()
            displays()
            return Displays.GetCurWindowOnScreenIndex() + 1
        end,
        set = function(place)
            Displays.ChangeGameMainWindow(place - 1)
            if Screen.IsFullScreen then fill(true) else Z.Events.Send("SETTINGS_CHANGED") end
        end,
    },
}
