-- Which way the player has taken in his profession.
local Talents = {}

-- 0 for none.
function Talents:GetCurTagId()
    local professions = Z.ContainerMgr.CharSerialize and Z.ContainerMgr.CharSerialize.professionList
    local way = professions and professions.talentList.__data__[professions.curProfessionId]
    return way and way.talentStageCfgId or 0
end

return Talents
