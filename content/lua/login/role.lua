-- The publisher knows who plays, and hears of new levels.
local Report, SERVER = Orvex.SDK.Wrap.ZReport, "1"
local Role = {}

function Role.Init()
    local character, level
    Z.Events.Add("CHAR_DATA_CHANGED", function()
        local data = Z.ContainerMgr.CharSerialize
        if not data or character == data.charId and level == data.roleLevel.level then return end
        local isSame = character == data.charId
        character, level = data.charId, data.roleLevel.level
        -- What comes next belongs to whom the publisher knows by then.
        if not isSame then Report.SetInfo("RoleID", tostring(character)) end
        Report.SetInfo("RoleLevel", tostring(level))
        if isSame then return Report.ReportLevelUp(level) end
        Report.SetInfo("RoleName", data.charBase.name)
        Report.SetInfo("ServerID", SERVER)
    end, Role)
    -- Whoever comes back may be another account's.
    Z.Events.Add("ON_LOGOUT", function() character = nil end, Role)
end

return Role
