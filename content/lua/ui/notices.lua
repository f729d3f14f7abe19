-- What the client has to say at any time, in views of its own.
local OUT_OF_BREATH = 130042
local Notices = {}

function Notices.Init()
    local function on(event, action) Z.Events.Add(event, function(_, ...) action(...) end, Notices) end
    local function tell(id, values) Z.UIMgr:Open("tips", { id = id, values = values }) end
    on("SHOW_TIPS", tell)
    on("ShowSkillUsingFailedMsg", tell)
    on("ON_ENERGY_ALERT", function() tell(OUT_OF_BREATH) end)
    on("OPEN_WAITING", function() Z.UIMgr:Open("waiting") end)
    on("CLOSE_WAITING", function() Z.UIMgr:Close("waiting") end)
end

return Notices
