-- What stories lay over the picture: lines, pictures, effects and films. It opens with the first of them and closes with the last.
local Lines = require("utility.table_manager").CutsceneTextTableMgr
local Display = Orvex.ZUi.ZUiTimelineDisplay.Instance
local Cancel = DAraz.ZCancelSource
local MIDDLE = Cutscene.ESubtitleType.Middle
local FADE, PICTURES, EFFECTS = 0.3, 3, 2

local shown = { pictures = {}, effects = {} }
local Cutscene = class("Cutscene", require("ui.view"))

local function refresh()
    if shown.line or shown.film or next(shown.pictures) or next(shown.effects) then
        Z.UIMgr:Open("cutscene")
    else
        Z.UIMgr:Close("cutscene")
    end
end

function Cutscene.Init()
    local function on(event, action)
        Z.Events.Add(event, function(_, ...)
            action(...)
            refresh()
        end, Cutscene)
    end
    on("OPEN_CUTSCENE_SUBTITLE", function(line, seconds) shown.line = { data = line, seconds = seconds } end)
    on("PLAY_CLOSE_CUTSCENE_SUBTITLE_ANIM", function() if shown.line then shown.line.isGoing = true end end)
    on("CLOSE_CUTSCENE_SUBTITLE", function() shown.line = nil end)
    on("OPEN_CUTSCENE_IMAGE", function(picture) table.insert(shown.pictures, picture) end)
    on("CLOSE_CUTSCENE_IMAGE", function() shown.pictures = {} end)
    on("PLAY_CUTSCENE_UIEFFECT", function(key) table.insert(shown.effects, key) end)
    on("DESTORY_CUTSCENE_UIEFFECT", function(key)
        for place, effect in ipairs(shown.effects) do
            if effect == key then return table.remove(shown.effects, place) end
        end
    end)
    on("OPEN_CUTSCENE_PLAY_CG", function(path, begun) shown.film = { path = path, begun = begun } end)
    on("SEEK_CUTSCENE_PLAY_CG", function(seconds) if shown.film then shown.film.from = seconds end end)
    on("CLOSE_CUTSCENE_PLAY_CG", function() shown.film = nil end)
end

-- What it showed last may still be there.
function Cutscene:OnOpen() self.line, self.pictures, self.effects = false, {}, {} end

function Cutscene:OnShow()
    self:ShowLine()
    self:ShowPictures()
    self:ShowEffects()
    self:ShowFilm()
end

function Cutscene:ShowLine()
    local ui, line = self.ui, shown.line
    if line ~= self.line then
        self.line = line
        ui.motween_line:DoCanvasGroup(0, 0, false, nil)
        if line then self:After(line.data.DelayTime, function() self:Say(line) end) end
    elseif line and line.isGoing then
        ui.motween_line:DoCanvasGroup(0, line.data:GetExitTime(), false, nil)
    end
end

function Cutscene:Say(line)
    if line ~= self.line or line.isGoing then return end
    local ui, data, row = self.ui, line.data, Lines:GetRow(line.data.Id)
    local said, isMiddle = row and row.TextContent or "", data.Type == MIDDLE
    local label, other = isMiddle and ui.lab_middle or ui.lab_below, isMiddle and ui.lab_below or ui.lab_middle
    other.text, ui.lab_speaker.text = "", row and not isMiddle and row.SpeakerName or ""
    if data.Karaoke and line.seconds > 0 then
        label:DoTextByPreSec(said, math.max(1, #said / line.seconds), Cancel.NeverCancelToken)
    else
        label.text = said
    end
    ui.img_band.Enabled = data.Background
    ui.motween_line:DoCanvasGroup(1, math.min(data:GetEnterTime(), FADE), false, nil)
    if data.RetentionTime > 0 then
        self:After(data.RetentionTime, function() if line == self.line then ui.motween_line:DoCanvasGroup(0, FADE, false, nil) end end)
    end
end

-- The story says in each frame how they look.
function Cutscene:ShowPictures()
    for place = 1, PICTURES do
        local picture, image = shown.pictures[place], self.ui["rimg_" .. place]
        if picture ~= self.pictures[place] then
            self.pictures[place] = picture
            image.Scenode:SetActive(picture ~= nil)
            if picture then
                image:SetImage(picture.ImageAddress)
                Display:SetCutsceneImageDict(picture.ImageAddress, image.RectTransform)
                Display:CutsceneImageUpdate(picture)
            end
        end
    end
    if not next(shown.pictures) then Display:ClearCutsceneImageDict() end
end

-- A key is the time of the effect and its address.
function Cutscene:ShowEffects()
    for place = 1, EFFECTS do
        local key, effect = shown.effects[place], self.ui["eff_" .. place]
        if key ~= self.effects[place] then
            self.effects[place] = key
            effect:ReleseEffGo()
            if key then effect:CreatEFFGO(key:match("|(.*)"), Vector3.New(0, 0, 0), true) end
        end
    end
end

function Cutscene:ShowFilm()
    local film, video = shown.film, self.ui.video
    if film ~= self.film then
        self.film = film
        video.Scenode:SetActive(film ~= nil)
        if film then
            video:AddListener(film.begun, nil, nil)
            video:Prepare(film.path, false, true)
        end
    elseif film and film.from then
        video:Seek(film.from)
        film.from = nil
    end
end

function Cutscene:OnClose() Display:ClearCutsceneImageDict() end

return Cutscene
