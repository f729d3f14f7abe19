-- Templates that stay loaded for some time after their last use.
local SOME_TIME = 1

return {
    ["ui/views/reconnect"] = SOME_TIME,
}
