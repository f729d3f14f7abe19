-- After a great enemy has fallen: the player's figure where the fight was, and what the player has done in it. Any key ends it, and any danger.
local Monsters, Attributes = require("utility.table_manager").MonsterTableMgr, require("play.attributes")
local Damage, Entities = Orvex.ZGame.DamageDataMgr.Instance, Orvex.ZGame.ZEntityMgr.Instance
local Display, Places, Stage = Orvex.ZUi.ZUiTimelineDisplay.Instance, Orvex.ZGame.SettlementCutMgr.Instance, Orvex.ZUi.ZUnrealSceneMgr.Instance
local Cancel, Layers, Sounds = DAraz.ZCancelSource, Orvex.Utility.ZLayerUtils, Orvex.ZAdare.ZAdareMgr.Instance
local VICTORY, FIRST, ESCAPE, START = 3, 0, 27, 435
-- Seconds: the enemy falls, the player stands, the words come, keys count. Metres that he may go meanwhile.
local FALL, REST, FADE, HEED = 2, 1, 0.6, 1
-- So often it is asked whether he stands.
local ASKED = 5
local NEAR, STEP = 30, 0.5
local Results = class("Results", require("ui.view"))

-- What the player has done to each great enemy that fights near him.
local fights = {}
-- What he did to those that he left wounded.
local left = {}

local function count(_, blow, hits)
    local fight, deed = fights[blow.byAttUuid], blow.weapon.dmgSkill
    -- Parts of a body are told of once more.
    if not fight or fight.isWon or blow.patrUuid ~= 0 then return end
    fight.isWon, fight.health = deed.isDeda, deed.nowHp
    if blow.attUuid ~= Entities.PlayerUuid then return end
    fight.blows, fight.damage = fight.blows + hits, fight.damage + deed.hit
end

local function place() return Entities.PlayerEnt and Entities.PlayerEnt:GetLocalAttrVirtualPos() end

local function isWithin(from, metres)
    local here = place()
    return here and from and (here.x - from.x) ^ 2 + (here.z - from.z) ^ 2 < metres ^ 2
end

local function isFighting() return Entities.PlayerEnt and Entities.PlayerEnt:GetLuaIsInCombat() end

-- Who only watched has nothing to see, and who is busy with something else or runs on isn't kept. Who has come back ends it later.
local function leave(uuid, ending, stays)
    local fight = fights[uuid]
    if not fight or fight.ending ~= ending then return end
    fights[uuid] = nil
    if not fight.isWon and fight.blows > 0 then left[uuid] = fight end
    Damage.IsActive = next(fights) ~= nil
    if stays and fight.isWon and fight.blows > 0 and Z.UIMgr:HearsKey("results") then Z.UIMgr:Open("results", fight) end
end

local function watch(_, uuid, isShown)
    local fight = fights[uuid]
    if isShown then
        -- It is back before the results of its fall were seen.
        if fight and fight.isWon then return end
        local enemy, before = Entities:GetEntity(uuid), left[uuid]
        -- One that has recovered may have its first blow already.
        if before and Attributes.Of(enemy, Attributes.HP) <= before.health then fight = fight or before end
        left[uuid] = nil
        fights[uuid] = fight or { blows = 0, damage = 0, name = Monsters:GetRow(Attributes.Of(enemy, Attributes.ID)).Name }
        fights[uuid].ending = nil
        Damage:IsActiveUIPanel(true)
    elseif fight and not fight.ending then
        local ending = {}
        fight.ending = ending
        StartCoroutine(function()
            local fell = place()
            WaitForSeconds(FALL)
            -- Many still strike after the last blow, and some have another enemy.
            local asked = 0
            while asked < ASKED do
                local rested = place()
                WaitForSeconds(REST)
                if not isFighting() then
                    if isWithin(rested, STEP) then return leave(uuid, ending, isWithin(fell, NEAR)) end
                    asked = asked + 1
                end
            end
            leave(uuid, ending, false)
        end)
    end
end

function Results.Init()
    Z.Events.Add("ON_UPDATE_BOSSUI", watch, Results)
    Z.Events.Add("DAMAGE_DATA", count, Results)
    Z.Events.Add("ON_LOGOUT", function() fights, left = {}, {} end, Results)
end

function Results:OnOpen()
    local ui, fight = self.ui, self.argument
    self:Text(ui.lab_title, "ResultsTitle", fight.name)
    ui.lab_blows.text, ui.lab_damage.text = tostring(fight.blows), tostring(fight.damage)
    ui.motween_all:DoCanvasGroup(1, FADE, false, nil)
    ui.keys:AddListener(function(key)
        if key ~= ESCAPE and key ~= START then self:Close() end
    end)
    self:On("OnDead", self.Close)
    self:On("OnLeaveScene", self.Close)
    Sounds:Play("BGM_Victory")
    Display:AsyncPreLoadTimeline(VICTORY, Cancel.NeverCancelToken, function()
        if not self.isClosed then self:Play() end
    end, nil)
end

-- The world goes on behind it.
function Results:OnShow()
    Attributes.FollowPlayer(self, { Attributes.COMBAT, Attributes.HP }, function(_, player)
        local health = Attributes.Of(player, Attributes.HP)
        if isFighting() or health < (self.health or 0) then self:Close() end
        self.health = health
    end)
end

function Results:Play()
    -- Who still strikes hasn't seen it yet.
    self:After(HEED, function() self.ui.keys:StartCheck() end)
    local body = Entities.PlayerEnt.Model
    local turn = body:GetAttrGoRotation()
    Display:SetGoPosByCutsceneId(VICTORY, body:GetAttrGoPosition())
    Display:SetGoQuaternionByCutsceneId(VICTORY, turn.x, turn.y, turn.z, turn.w)
    if not Places:GetSettlementIsPlayByCutId(VICTORY) then return end
    local half = math.rad(Places:GetSettlementMondelNodeEulerAngle(FIRST, 0).y) / 2
    self.figure = Stage:CloneModelByLua(nil, body, function(figure)
        figure:SetAttrGoLayer(Layers.LAYER_CUTSCENE)
        figure:SetAttrGoPosition(Places:GetSettlementMondelNodePosi(FIRST, 0))
        figure:SetAttrGoRotation({ x = 0, y = math.sin(half), z = 0, w = math.cos(half) })
    end, nil, nil)
    Display:BindModel(0, self.figure, false)
    Display:Play(VICTORY, nil, nil, nil)
end

function Results:OnClose()
    Display:ClearTimeLine()
    if self.figure then Stage:ClearModel(self.figure) end
end

return Results
