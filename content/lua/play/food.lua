-- Eats or drinks what lies ready to hand. "FOOD_PAUSED" tells the seconds until there is room for more.
local Life, Bag = require("net.player_life"), require("data.bag")
local CONSUMED, TOO_SOON, MS = 0, 3, 1000
-- Rows of MessageTable by the server's answers.
local reasons = { 901, 902, 903, 3203 }
local Food = {}

function Food.Use(item)
    if not item then return Z.UIMgr:Open("tips", { id = reasons[1] }) end
    StartCoroutine(function()
        local reply = Life:Call("Consume", "Zlife.ConsumeRequest", { Item = item.row.Id }, "Zlife.ConsumeReply")
        if not reply then return end
        if reply.Result ~= CONSUMED then Z.UIMgr:Open("tips", { id = reasons[reply.Result] }) end
        if reply.Result == CONSUMED or reply.Result == TOO_SOON then Z.Events.Send("FOOD_PAUSED", reply.PauseMs / MS) end
    end)
end

function Food.Init()
    Z.Events.Add("InputQuickUseItem", function() Food.Use(Bag.AtHand()) end)
end

return Food
