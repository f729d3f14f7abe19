-- The server's weather came while the scene was loaded. The player's own, if there is one, counts more.
local Entities, Events, Attributes = Orvex.ZGame.ZEntityMgr.Instance, Orvex.ZGame.ZEventParser, require("play.attributes")
local OWN = 213
local Weather = {}

function Weather.Init()
    Z.Events.Add("OnEnterScene", function()
        Events.ResumeWeatherStateFromSceneAttr()
        local player = Entities.PlayerEnt
        local own = player and Attributes.Of(player, OWN)
        if own == true or own == 1 then Events.ResumeWeatherStateFromPlayerAttr() end
    end, Weather)
end

return Weather
