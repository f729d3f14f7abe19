-- The client finds data that scripts keep by name: Z.DataMgr.Get("quest_data")
local DataMgr = {}

function DataMgr.Get(name) return require("data." .. name) end

return DataMgr
