-- The text of a key in the player's language, with values for its {0}, {1} and so on.
local Lang = Orvex.Module.StringPoolManager.Lang

return function(key, ...)
    local text = Lang(key)
    if select("#", ...) == 0 then return text end
    local values = { ... }
    return (text:gsub("{(%d)}", function(place) return tostring(values[place + 1] or "") end))
end
