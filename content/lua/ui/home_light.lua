-- The light of the home that is furnished, and the paint of its walls and floors.
local Homes = require("play.homes")
-- Colours of light by hue, saturation and value; paints with the part of the house that they are for.
local COLOURS = { { 40, 8, 100 }, { 38, 32, 100 }, { 22, 48, 100 }, { 212, 28, 100 }, { 300, 24, 100 } }
local PAINTS, HOURS = { { 102, 531 }, { 102, 532 }, { 101, 533 }, { 101, 534 } }, { 3, 4, 5, 6 }
local WALLS, PARTITION = 102, 520
local ROOMS, USUAL, THOUSAND, OWN_COLOUR = 105, 900, 1000, 1
local Light = class("HomeLight", require("ui.view"))

function Light:OnOpen()
    local ui, isInside = self.ui, require("vm.map").scene == ROOMS
    self.level, self.colour = USUAL, COLOURS[2]
    ui.img_rooms.Scenode:SetActive(isInside)
    ui.img_garden.Scenode:SetActive(not isInside)
    ui.slider_level.MinValue, ui.slider_level.MaxValue = USUAL / 4, USUAL * 2
    ui.slider_level:SetValueWithoutNotify(self.level)
    ui.slider_level:AddListener(function(level) self:Dim(level) end)
    ui.slider_level:AddDragEndListener(function() self:Shine() end)
    for i in ipairs(COLOURS) do ui["btn_colour_" .. i]:AddListener(function() self:Tint(i) end) end
    for i in ipairs(PAINTS) do ui["btn_paint_" .. i]:AddListener(function() self:Paint(i) end) end
    for i in ipairs(HOURS) do ui["btn_hour_" .. i]:AddListener(function() self:Choose(i) end) end
    if isInside then StartCoroutine(function() self:Ask() end) end
end

-- How it is lit now.
function Light:Ask()
    local home = Homes.Describe()
    local light = home and home.InnerDecorationInfo and home.InnerDecorationInfo.LamplightInfo
    if self.isClosed or not light or (light.Mode or 0) ~= OWN_COLOUR then return end
    local colour = light.LamplightColor or {}
    self.level, self.colour = light.LamplightLevel or USUAL, { colour.X or 0, colour.Y or 0, colour.Z or 0 }
    self.ui.slider_level:SetValueWithoutNotify(self.level)
end

-- Others see it once the slider is let go.
function Light:Dim(level)
    self.level = math.floor(level)
    Homes.Service():PreviewLampLightLevel(self.level / THOUSAND)
end

function Light:Tint(i)
    self.colour = COLOURS[i]
    Homes.Service():PreviewLampLightColor(table.unpack(self.colour))
    self:Shine()
end

function Light:Shine()
    local hue, saturation, value = table.unpack(self.colour)
    Homes.Decorate({ LamplightInfo = { LamplightLevel = self.level, LamplightColor = { X = hue, Y = saturation, Z = value }, Mode = OWN_COLOUR } })
end

-- A partition that is chosen alone; a new one can be painted once it is kept.
local function chosenPartition()
    local chosen = Z.UIMgr.open.home_editor.chosen
    local piece = #chosen == 1 and Homes.Service():GetHouseItemStructure(chosen[1])
    return piece and piece.ItemId == PARTITION and piece.Uuid or nil
end

function Light:Paint(i)
    local part, paint = table.unpack(PAINTS[i])
    Homes.Decorate({ MaterialInfos = { [part] = { MaterialId = paint } } }, part == WALLS and chosenPartition() or nil)
end

-- The time of day of the garden.
function Light:Choose(i) Homes.Decorate({ LamplightInfo = { DayNightId = HOURS[i] } }) end

return Light
