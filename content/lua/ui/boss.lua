-- The bar of the great enemy that fights near the player.
local STAY = 3
local Boss = class("Boss", require("ui.view"))

-- Of several the latest shows.
local shown = {}

local function forget(uuid)
    for i = #shown, 1, -1 do
        if shown[i] == uuid then return table.remove(shown, i) end
    end
end

function Boss.Init()
    Z.Events.Add("SET_BOSSUI_TOP", function(_, uuid)
        if not forget(uuid) then return end
        table.insert(shown, uuid)
        Z.UIMgr:Open("boss", { uuid = uuid })
    end, Boss)
    Z.Events.Add("ON_UPDATE_BOSSUI", function(_, uuid, isShown, isHere)
        forget(uuid)
        if isShown then table.insert(shown, uuid) end
        if #shown > 0 then Z.UIMgr:Open("boss", { uuid = shown[#shown] }) elseif Z.UIMgr.open.boss then Z.UIMgr.open.boss:Leave(isHere) end
    end, Boss)
    -- Who signs out leaves them all behind.
    Z.Events.Add("ON_LOGOUT", function() shown = {} end, Boss)
end

function Boss:OnOpen()
    self:On("LanguageChange", function() if self.uuid then self.ui.bar:InitComponent(self.uuid) end end)
end

function Boss:OnShow(enemy)
    -- It may have left before the view was there.
    if #shown > 0 then self.leaving = nil end
    local uuid = enemy and enemy.uuid
    if not uuid or self.uuid == uuid then return end
    self.uuid = uuid
    self.ui.bar:InitComponent(uuid)
end

-- One sees how it ended, if one is still there.
function Boss:Leave(isHere)
    if not isHere then return self:Close() end
    local leaving = {}
    self.leaving = leaving
    self:After(STAY, function() if self.leaving == leaving then self:Close() end end)
end

function Boss:OnClose() self.ui.bar:ResetParams() end

return Boss
