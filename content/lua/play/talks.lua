-- Who has what to say.
local Quests = require("data.quest_data")

local Talks = {}

-- The flow of the talk that somebody of this kind has for the player, or nil.
function Talks.FlowOf(npc) return Quests:FlowOf(npc) end

return Talks
