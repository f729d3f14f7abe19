local Languages = Orvex.Utility.Localization.LocalizationMgr.Instance

-- Numbers of the languages that are offered, and what speakers call them.
local offered, names = {}, {}
local all, shown = Languages:GetLanNames(), Languages:GetShowLans()
for i = 0, shown.Length - 1 do
    table.insert(offered, shown[i])
    table.insert(names, all[shown[i]])
end

return {
    rows = { {
        name = "SettingsTexts",
        choices = function() return names end,
        get = function()
            for place, language in ipairs(offered) do
                if language == Languages:GetCurrentLanguage() then return place end
            end
        end,
        set = function(place) Languages:SetLanguage(offered[place], true) end,
    } },
}
