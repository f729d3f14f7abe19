-- What the player sees of the fight: where fish and rod are, how tight the line is, and how near the fish; and what he has caught.
local Play, KeyHint, Keys = require("play.fishing"), require("ui.key_hint"), require("play.keys")
local CLICK, LEAVE, SIDE, GLIDE = 92, 18, 150, 8
local Fishing = class("Fishing", require("ui.view"))

local notes = { ready = "FishingCast", cast = "FishingCasting", wait = "FishingWait", dive = "FishingDive", bite = "FishingStrike", fight = "FishingFight", caught = "FishingGoOn" }

-- Here a click does what the note says; while one waits it would only draw the line in.
local clicks = { ready = true, bite = true, fight = true, caught = true }

-- By how tight the line is.
local colors = { { 40, { r = 0.42, g = 0.9, b = 0.52, a = 1 } }, { 65, { r = 0.96, g = 0.83, b = 0.3, a = 1 } }, { 85, { r = 0.98, g = 0.58, b = 0.22, a = 1 } }, { math.huge, { r = 0.95, g = 0.25, b = 0.2, a = 1 } } }

function Fishing:OnOpen()
    KeyHint.Follow(self, { [self.ui.click] = CLICK, [self.ui.leave] = LEAVE }, Keys.FISHING)
    self.fishAt, self.rodAt = 0, 0
    self:On("FISHING_CHANGED", self.Refresh)
    self:Refresh()
    StartCoroutine(function()
        while not self.isClosed do
            if Play.stage == "fight" then self:Follow(VeltEngine.Time.DeltaTime) end
            WaitForSeconds(0)
        end
    end)
end

function Fishing:Refresh()
    local ui, stage, fish = self.ui, Play.stage, Play.fish
    if not stage then return end
    ui.comp_fight.Scenode:SetActive(stage == "fight")
    ui.comp_catch.Scenode:SetActive(stage == "caught")
    self:Text(ui.lab_note, stage == "lost" and Play.lost or notes[stage], Keys.Sides())
    ui.click.comp_click.Scenode:SetActive(clicks[stage] == true)
    ui.img_alarm.Enabled = stage == "bite"
    if stage == "caught" then
        ui.img_fish:SetImage(fish.FishingIcon)
        self:Text(ui.lab_fish, function() return fish.Name end)
        self:Text(ui.lab_size, "FishingSize", Play.size)
    end
end

local function towards(from, to, seconds) return from + (to - from) * math.min(1, seconds * GLIDE) end

function Fishing:Follow(seconds)
    local ui = self.ui
    self.fishAt, self.rodAt = towards(self.fishAt, Play.fishSide - 2, seconds), towards(self.rodAt, Play.rodSide - 2, seconds)
    ui.img_fish_at.RectTransform.AnchoredPosition = { x = self.fishAt * SIDE, y = 16 }
    ui.img_rod_at.RectTransform.AnchoredPosition = { x = self.rodAt * SIDE, y = -20 }
    ui.img_tension.FillAmount, ui.img_way.FillAmount = Play.tension / 100, Play.progress / 100
    for _, step in ipairs(colors) do
        if Play.tension < step[1] then
            ui.img_tension:SetColor(step[2])
            break
        end
    end
end

return Fishing
