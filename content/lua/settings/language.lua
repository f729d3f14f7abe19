local Languages = Orvex.Utility.Localization.LocalizationMgr.Instance

-- offered: numbers of the languages; name(number) is what the player reads
local function choice(title, offered, name, get, set)
    return {
        name = title,
        choices = function()
            local names = {}
            for i = 0, offered.Length - 1 do names[i + 1] = name(offered[i]) end
            return names
        end,
        get = function()
            for i = 0, offered.Length - 1 do
                if offered[i] == get() then return i + 1 end
            end
        end,
        set = function(place) set(offered[place - 1]) end,
    }
end

-- What speakers call them.
local texts = choice("SettingsTexts", Languages:GetShowLans(), function(number) return Languages:GetLanNames()[number] end,
    function() return Languages:GetCurrentLanguage() end, function(number) Languages:SetLanguage(number, true) end)

local spoken = Languages:GetShowAudioLans()
local voices = choice("SettingsVoices", spoken, function(number) return Languages:GetAudioLanNames()[number] end,
    function() return Languages:GetCurrentLanguageVoice() end, function(number) Languages:SetLanguageVoice(number) end)
voices.isShown = function() return spoken.Length > 1 end

return { rows = { texts, voices } }
