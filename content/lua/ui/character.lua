-- Shows what the server tells about the character, as it changes.
local Levels = require("utility.table_manager").PlayerLevelTableMgr
local Bag = require("data.bag")
local Attributes = require("play.attributes")
local Portraits, Mounts = require("play.portraits"), require("play.mounts")
local Entities = Orvex.ZGame.ZEntityMgr.Instance
local KeyHint = require("ui.key_hint")
local Fights = Orvex.ZGame.ZBattleUtils
local FALL, FULL, DRESSED = 0.5, 0.999, 0.5
local ENERGY, MOST_ENERGY = 1, 7
-- Actions that do the same as the buttons.
local SETTINGS, MAP, CHAT, FIGURE, BAG, QUICK, CONSUME, MOUNT = 36, 26, 29, 30, 32, 44, 13, 62
local Character = class("Character", require("ui.view"))

function Character:OnOpen()
    -- The last one may have been somebody else's.
    self.ui.rimg_face.Enabled, self.ui.img_nobody.Enabled = false, true
    self.ui.img_pause.FillAmount, self.ui.group_stamina.Alpha = 0, 0
    self.ui.btn_settings:AddListener(function() Z.UIMgr:Open("settings") end)
    self.ui.btn_bag:AddListener(function() Z.UIMgr:Switch("bag") end)
    self.ui.btn_figure:AddListener(function() Z.UIMgr:Switch("figure") end)
    self.ui.btn_map:AddListener(function() Z.UIMgr:Switch("map") end)
    self.ui.btn_chat:AddListener(function() Z.UIMgr:Switch("chat") end)
    self.ui.btn_quick:AddListener(function() Z.UIMgr:Open("quick_choice") end)
    self.ui.btn_mount:AddListener(Mounts.Switch)
    self:GiveWay(self.ui.group_side)
    self.ui.img_battery.Scenode:SetActive(VeltEngine.SystemInfo.BatteryLevel >= 0)
    KeyHint.Follow(self, {
        [self.ui.key_settings] = SETTINGS, [self.ui.key_map] = MAP, [self.ui.key_chat] = CHAT, [self.ui.key_bag] = BAG, [self.ui.key_quick] = QUICK,
        [self.ui.key_figure] = FIGURE, [self.ui.key_consume] = CONSUME, [self.ui.key_mount] = MOUNT,
    })
    self:On("AT_HAND_CHANGED", self.ShowAtHand)
    self:On("FOOD_PAUSED", function(_, seconds)
        self.ui.motween_pause:DoFloat(1, 0, seconds, function(share) self.ui.img_pause.FillAmount = share end, false)
    end)
    self:On("OnUIPlayProfessionBuffEffect", self.ShowEffect)
    self:On("CHAR_DATA_CHANGED", self.Refresh)
    self:ShowAtHand()
    self:Refresh()
    self:On("OriginEnergyChanged", self.ShowStamina)
    self:On("OnBattleResChange", self.ShowEnergy)
    self:ShowEnergy()
    Attributes.FollowPlayer(self, { Attributes.HP, Attributes.MAX_HP }, self.ShowHealth)
    Attributes.FollowPlayer(self, { Attributes.FACE, Attributes.CLOTHES }, self.ShowFace)
end

-- Of a buff, round the portrait.
function Character:ShowEffect(name, isPlaying)
    local effect = self.ui.eff_profession
    if isPlaying then effect:CreatEFFGO(name, Vector3.New(0, 0, 0), true) else effect:ReleseEffGo() end
end

-- Clothes change one after the other.
function Character:ShowFace()
    if self.isDressing then return end
    self.isDressing = true
    self:After(DRESSED, function()
        self.isDressing = false
        local player = Entities.PlayerEnt
        if not player then return end
        Portraits.Take(player.Model, function(picture)
            if self.isClosed then return end
            self.ui.rimg_face:SetNativeTexture(picture)
            self.ui.rimg_face.Enabled, self.ui.img_nobody.Enabled = true, false
        end, function()
            if not self.isClosed then self:ShowFace() end
        end)
    end)
end

-- What a blow has taken shows for a moment.
function Character:ShowHealth(player)
    local now, most = Attributes.Of(player, Attributes.HP), Attributes.Of(player, Attributes.MAX_HP)
    local share = most > 0 and now / most or 0
    self.ui.img_health.FillAmount = share
    self.ui.lab_health.text = math.floor(now) .. " / " .. math.floor(most)
    self.ui.motween_lost:DoFloat(math.max(self.ui.img_lost.FillAmount, share), share, FALL, function(amount) self.ui.img_lost.FillAmount = amount end, false)
end

function Character:ShowStamina(uuid)
    local player = Entities.PlayerEnt
    if uuid ~= Entities.PlayerUuid or not player then return end
    local most = player:GetLuaMaxOriEnergy()
    local share = most > 0 and player:GetLuaOriginEnergy() / most or 1
    self.ui.img_stamina.FillAmount = share
    self.ui.group_stamina.Alpha = share < FULL and 1 or 0
end

-- Only fights show it.
function Character:ShowEnergy()
    local player, bar = Entities.PlayerEnt, self.ui.img_energy
    local most = player and Fights.GetFightResource(player, MOST_ENERGY) or 0
    if most <= 0 then return end
    self.ui.motween_energy:DoFloat(bar.FillAmount, Fights.GetFightResource(player, ENERGY) / most, FALL, function(amount) bar.FillAmount = amount end, false)
end

function Character:ShowAtHand()
    local item = Bag.AtHand()
    if self.atHand and item and item.id == self.atHand.id and item.count == self.atHand.count then return end
    self.atHand = item
    Bag.Show(item, self.ui)
    self.ui.lab_count.text = item and tostring(item.count) or ""
end

function Character:Refresh()
    local data = Z.ContainerMgr.CharSerialize
    if not data then return end
    self:ShowAtHand()
    local level, row = data.roleLevel, Levels:GetRow(data.roleLevel.level)
    self.ui.lab_level.text = tostring(level.level)
    self.ui.img_exp.FillAmount = level.curLevelExp / row.Exp
end

return Character
