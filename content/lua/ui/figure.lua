-- The own character, or another one nearby by its number, to be looked at from all sides: dragging turns it, the wheel brings it nearer.
local Levels = require("utility.table_manager").PlayerLevelTableMgr
local Attributes = require("play.attributes")
local Stage = require("ui.stage")
local Entities, Input = Orvex.ZGame.ZEntityMgr.Instance, Orvex.ZInput.PlayerInputController.Instance
local DEGREES_PER_PIXEL, NEAR, FAR, PLACE = 0.4, 1.1, 4.2, { x = 0.36, y = 0.5 }
local Figure = class("Figure", require("ui.view"))

local function turned(degrees)
    local half = math.rad(degrees) / 2
    return { x = 0, y = math.sin(half), z = 0, w = math.cos(half) }
end

function Figure:OnOpen()
    local ui = self.ui
    self.angle = 0
    self:ShowOwn(true)
    ui.btn_close:AddListener(function() self:Close() end)
    ui.trig_figure.onDrag:AddListener(function(_, pointer) self:Turn(-pointer.Delta.x * DEGREES_PER_PIXEL) end)
    ui.trig_figure.onScroll:AddListener(function(_, pointer) Input:Zoom(pointer.ScrollDelta.y) end)
    ui.btn_weapon:AddListener(function() self:Draw(not self.isDrawn) end)
    self:Text(ui.lab_weapon, "FigureDraw")
    self:On("CHAR_DATA_CHANGED", self.Refresh)
    self:On("LanguageChange", self.Refresh)
    Attributes.Follow(self, self.argument or Entities.PlayerUuid, { Attributes.HP, Attributes.MAX_HP }, self.Refresh)
    self:Refresh()
    Stage.Open(self, "stages/room", function(stage) self:Show(stage) end)
end

function Figure:Show(stage)
    stage:SetUnrealCameraScreenXY(PLACE, 0)
    stage:SetUnrealSceneCameraZoomRange(NEAR, FAR)
    stage:SetZoomAutoChangeLookAtByOffset(0, 0)
    stage:SetZoomAutoChangeLookAtZoomRange(FAR, NEAR)
    stage:SetAutoChangeLook(true)
    local function place(model)
        model:SetAttrGoPosition(stage.INIT_SCENE_POS)
        model:SetAttrGoRotation(turned(self.angle))
    end
    local other = self.argument and Entities:GetEntity(self.argument)
    self.model = other and stage:CloneModelByLua(nil, other.Model, place, nil, nil) or stage:GetCachePlayerModel(place)
end

function Figure:Turn(degrees)
    self.angle = self.angle + degrees
    if self.model then self.model:SetAttrGoRotation(turned(self.angle)) end
end

-- Takes the weapon into the hand, or puts it away.
function Figure:Draw(isDrawn)
    if not self.model then return end
    self.isDrawn = isDrawn
    self.model:SetLuaTakeWeapon(isDrawn)
    self:Text(self.ui.lab_weapon, isDrawn and "FigureSheathe" or "FigureDraw")
end

-- What others don't tell of themselves.
function Figure:ShowOwn(isShown)
    local ui = self.ui
    for _, own in ipairs({ ui.img_row_stamina, ui.img_row_experience, ui.img_bar }) do own.Scenode:SetActive(isShown) end
end

-- Only what everybody sees.
function Figure:ShowOther(other)
    local ui = self.ui
    self.isOther = true
    ui.lab_name.text, ui.lab_level.text = Attributes.Of(other, Attributes.NAME), tostring(Attributes.Of(other, Attributes.LEVEL))
    ui.lab_health.text = ("%d / %d"):format(Attributes.Of(other, Attributes.HP), Attributes.Of(other, Attributes.MAX_HP))
    self:ShowOwn(false)
end

function Figure:Refresh()
    local other = self.argument and Entities:GetEntity(self.argument)
    if other then return self:ShowOther(other) end
    -- Who has gone is still seen.
    if self.isOther then return end
    local data, player = Z.ContainerMgr.CharSerialize, Entities.PlayerEnt
    if not data or not player then return end
    local ui, level, row = self.ui, data.roleLevel, Levels:GetRow(data.roleLevel.level)
    ui.lab_name.text = data.charBase.name
    ui.lab_level.text = tostring(level.level)
    ui.lab_health.text = ("%d / %d"):format(Attributes.Of(player, Attributes.HP), Attributes.Of(player, Attributes.MAX_HP))
    ui.lab_stamina.text = ("%d"):format(player:GetLuaMaxOriEnergy())
    ui.lab_experience.text = ("%d / %d"):format(level.curLevelExp, row.Exp)
    ui.img_experience.FillAmount = level.curLevelExp / row.Exp
end

return Figure
