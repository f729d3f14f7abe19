-- A small bar for the enemy that the player keeps an eye on, and the camera's eye on him. Great ones have their own bar.
local Attributes = require("play.attributes")
local Monsters = require("utility.table_manager").MonsterTableMgr
local World, Entities = Orvex.ZGame.ZWorld.Instance, Orvex.ZGame.ZEntityMgr.Instance
local Input, TAPPED = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputActionEventType.ButtonPressedForTimeJustReleased
local Sight = require("play.sight")
local LOCK, LONGEST_TAP = 17, 0.4
local PAUSE, STAY, FALL = 0.2, 3, 0.4
local TOP, BELOW_BOSS = -52, -190
local Target = class("Target", require("ui.view"))

-- With nobody there to lock one looks ahead, and finds somebody with the next press.
function Target.Init()
    Input:AddInputEventDelegate(function()
        local view = Z.UIMgr.open.target
        if not view or view.isLocked or not Z.UIMgr:HearsKey("target") then return end
        view:After(0, function()
            if World.LockTargetUuid == 0 then Sight.Turn() end
        end)
    end, TAPPED, LOCK, 0, LONGEST_TAP)
end

function Target:OnOpen() self:Look() end

function Target:Look()
    local uuid = World.LockTargetUuid
    if self.isLocked ~= (uuid ~= 0) then
        self.isLocked = uuid ~= 0
        Sight.Keep(self.isLocked)
    end
    local enemy = uuid ~= 0 and Entities:GetEntity(uuid)
    if enemy and enemy.EntType == Attributes.MONSTER and not enemy.IsBoss then
        self:Follow(uuid, enemy)
    elseif self.uuid then
        -- One sees how it ended.
        self.left = self.left - PAUSE
        if self.left <= 0 then self:Leave() end
    end
    self:After(PAUSE, self.Look)
end

function Target:Follow(uuid, enemy)
    self.left = STAY
    self.ui.img_bar.RectTransform.AnchoredPosition = { x = 0, y = Z.UIMgr.open.boss and BELOW_BOSS or TOP }
    if uuid == self.uuid then return end
    self:Leave()
    self.uuid = uuid
    local kind = Attributes.Of(enemy, Attributes.ID)
    self:Text(self.ui.lab_name, function()
        local row = Monsters:GetRow(kind)
        return row and row.Name or ""
    end)
    self.ui.img_lost.FillAmount = 0
    self.ui.group_bar.Alpha = 1
    self.token = Entities:BindEntityLuaAttrWatcher(uuid, { Attributes.HP, Attributes.MAX_HP }, function(entity) self:ShowHealth(entity) end)
end

function Target:ShowHealth(enemy)
    local now, most, ui = Attributes.Of(enemy, Attributes.HP), Attributes.Of(enemy, Attributes.MAX_HP), self.ui
    local share = most > 0 and now / most or 0
    ui.img_health.FillAmount = share
    ui.motween_lost:DoFloat(math.max(ui.img_lost.FillAmount, share), share, FALL, function(amount) ui.img_lost.FillAmount = amount end, false)
end

function Target:Leave()
    if not self.uuid then return end
    Entities:UnbindEntityLuaAttrWater(self.uuid, self.token)
    self.uuid = nil
    self.ui.group_bar.Alpha = 0
end

function Target:OnClose() self:Leave() end

return Target
