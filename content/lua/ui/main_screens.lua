-- The screens that stay open while one plays. The mark of the goal lies over the others, and the card of the quest over that.
local Screens = { "character", "buffs", "minimap", "pointers", "combat", "target", "stick", "guide", "surroundings", "quest_card" }

function Screens.Init()
    Z.Events.Add("ON_SHOW_MAINUI", function()
        Z.UIMgr:Close("sign_in")
        for _, view in ipairs(Screens) do Z.UIMgr:Open(view) end
    end, Screens)
end

return Screens
