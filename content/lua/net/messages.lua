-- The types of all messages that scripts read and write: pb2 with the descriptions loaded.
local Files = Orvex.LuaAsyncBridge

local descriptions, size = Files.GetFileIntPtr("messages.pb")
require("pb2.unsafe").load(descriptions, size)
Files.ReleaseIntPtr(descriptions)

return require("pb2")
