-- Where the numbered gates of the world lead.
local DUNGEONS = { 801 }
local Gates = {}

function Gates.Init()
    Z.Events.Add("OnEnterScene", function() Orvex.ZGame.HeroDungeonManager.Instance:InitEntranceDict(DUNGEONS) end, Gates)
end

return Gates
