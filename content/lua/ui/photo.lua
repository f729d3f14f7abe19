-- The camera's screen: what the picture is to look like, and the button that takes it.
local Photos, Album = require("play.photos"), require("play.album")
local KeyHint, Keys, Gestures = require("ui.key_hint"), require("play.keys"), require("play.gestures")
local text = require("utility.text")
local Frames, Bridge = Orvex.ZGame.CameraFrameCtrl.Instance, Orvex.LuaAsyncBridge
local Sounds, Root = Orvex.ZAdare.ZAdareMgr.Instance, Orvex.ZUi.ZUiRoot.Instance
local Mouse, POINTER_SOURCE = Orvex.ZInput.ZMouseManager.Instance, Orvex.ZInput.EMouseLockSource.TakePhoto
local TAKE, SHIFT, HIDE, HIDE_PANEL, WALK, STEP, POINTER = 56, 58, 57, 97, 59, 1, 37
local ENTERED, DEAD, STIFF, SWIM_STIFF, TELEPORT, POSING = 16, 9, 10, 11, 13, 20
local SAVED, NOT_SAVED = 5001, 5002
local KINDS = { [0] = Photos.USUAL, Photos.SELF, Photos.EYES }
local ASPECTS = { [0] = nil, 4 / 3, 1 }
-- Least, most and what it begins with.
local SIZES = { [Photos.USUAL] = { 20, 75 }, [Photos.SELF] = { 30, 80 }, [Photos.EYES] = { 25, 80 } }
local Photo = class("Photo", require("ui.view"))

local function slide(slider, least, most, value, change)
    -- A new range may move the value.
    slider:RemoveAllListeners()
    slider.MinValue, slider.MaxValue = least, most
    slider:SetValueWithoutNotify(value)
    slider:AddListener(change)
end

function Photo:OnOpen()
    local ui = self.ui
    Photos.Begin()
    self.usualSize, self.sizes, self.aspect = Frames:GetDefineFov(), {}, nil
    for _, group in ipairs({ ui.group_tools, ui.group_panel }) do group.Alpha, group.BlocksRaycasts = 1, true end
    ui.group_flash.Alpha = 0
    ui.btn_close:AddListener(function() self:Close() end)
    ui.btn_shot:AddListener(function() self:Shoot() end)
    ui.btn_album:AddListener(function() if not self.isBusy then Z.UIMgr:Open("album") end end)
    slide(ui.slider_light, -1.5, 1.5, 0, function(value) Frames:SetExposure(value) end)
    slide(ui.slider_contrast, -50, 50, 0, function(value) Frames:SetContrast(value) end)
    slide(ui.slider_colour, -100, 100, 0, function(value) Frames:SetSaturation(value) end)
    slide(ui.slider_tilt, -35, 35, 0, function(value) Frames:SetAngle(value) end)
    slide(ui.slider_blur, 0, 1, 0, Photos.Blur)
    ui.tags_kind:AddListener(function(tab) self:Choose(KINDS[tab]) end)
    ui.tags_filter:AddListener(function(tab) Photos.Filter(Photos.Filters[tab]) end)
    ui.tags_frame:AddListener(function(tab) self:Frame(ASPECTS[tab]) end)
    for name, kind in pairs({ me = Photos.ME, weapon = Photos.WEAPON, others = Photos.OTHERS, people = Photos.PEOPLE, monsters = Photos.MONSTERS }) do
        local switch = ui["switch_" .. name]
        switch:SetIsOnWithoutCallBack(true)
        switch:AddListener(function(isOn) Photos.Show(kind, isOn) end)
    end
    KeyHint.Follow(self, { [ui.key_shot] = TAKE }, Keys.PHOTOS)
    ui.tags_kind:SetTags(0)
    ui.tags_filter:SetTags(0)
    ui.tags_frame:SetTags(0)
    self:On("PhotoViewShowOrHide", function() self:Hide(ui.group_tools) end)
    self:On("PhotoPcRightViewShowOrHide", function() self:Hide(ui.group_panel) end)
    self:On("PhotoPlayerMoveShield", function()
        if self.kind ~= Photos.USUAL then return end
        Photos.SwitchWalking()
        self:RefreshText(ui.lab_hint)
    end)
    self:On("LanguageChange", self.ShowPoses)
    self:On("ON_DEVICE_TYPE_CHANGE", self.RefreshTexts)
    -- Whoever has to look at the world sees it.
    self:On("OnDead", self.Close)
    self:On("OnLeaveScene", self.Close)
    self:On("ON_LOGOUT", self.Close)
    self:On("level_event", function(_, kind, state)
        if kind ~= ENTERED then return end
        local isStruck = state == DEAD or state == STIFF or state == SWIM_STIFF or state == TELEPORT
        if isStruck or self.poses and self.kind == Photos.SELF and state ~= POSING then return self:Close() end
        self.poses = state == POSING
    end)
end

function Photo:Choose(kind)
    if kind == self.kind then return end
    self.kind, self.poses = kind, false
    Photos.Choose(kind)
    local ui, range = self.ui, SIZES[kind]
    local size = self.sizes[kind] or self.usualSize
    slide(ui.slider_size, range[1], range[2], size, function(value)
        self.sizes[kind] = value
        Frames:SetCameraSize(value)
    end)
    ui.slider_tilt.Interactable = kind == Photos.USUAL
    self:Text(ui.lab_hint, function()
        local function keysOf(action) return Keys.Names({ id = action, names = {}, scheme = Keys.PHOTOS }) end
        if Keys.IsOnPad() then return text("PhotoHintPad", keysOf(POINTER), keysOf(HIDE), keysOf(HIDE_PANEL)) end
        if kind == Photos.EYES then return "" end
        local hint = kind == Photos.SELF and "PhotoHintSelf" or Photos.MayWalk() and "PhotoHintWalk" or "PhotoHint"
        return text(hint, keysOf(kind == Photos.USUAL and SHIFT or STEP), keysOf(HIDE), keysOf(WALK), keysOf(HIDE_PANEL))
    end)
    self:ShowPoses()
end

-- Who holds the camera himself has no hand free, but a face.
function Photo:ShowPoses()
    local poses, names = {}, { text("PhotoPose") }
    for _, id in ipairs(Gestures.All()) do
        if self.kind ~= Photos.SELF or not Gestures.IsMove(id) then
            table.insert(poses, id)
            table.insert(names, Gestures.NameOf(id))
        end
    end
    local choice = self.ui.choice_pose
    choice:ClearAll()
    choice:AddOptions(names)
    choice:SetValueWithoutNotify(0)
    choice:AddListener(function(index) self:Pose(poses[index]) end)
    self:Pose(nil)
end

-- A pose that takes time can be held in any moment of it, if the picture shows it.
function Photo:Pose(pose)
    Photos.LetGo()
    local slider = self.ui.slider_moment
    slide(slider, 0, 0.99, 0, function(share)
        Photos.Hold(pose, share)
        self:RefreshText(self.ui.lab_hint)
    end)
    slider.Interactable = pose ~= nil and self.kind == Photos.USUAL and Gestures.IsMove(pose)
    if pose then Gestures.Play(pose) end
end

-- Darkens what the picture leaves out.
function Photo:Frame(aspect)
    self.aspect = aspect
    local size = Root.CurScreenSize
    local side = aspect and math.max(0, 1 - aspect * size.y / size.x) / 2 or 0
    self.ui.img_left.RectTransform.AnchorMax = { x = side, y = 1 }
    self.ui.img_right.RectTransform.AnchorMin = { x = 1 - side, y = 0 }
end

function Photo:Hide(group)
    group.Alpha = group.Alpha > 0 and 0 or 1
    group.BlocksRaycasts = group.Alpha > 0
end

function Photo:Shoot()
    if self.isBusy then return end
    self.isBusy = true
    -- At its end the album writes its own list.
    Z.UIMgr:Close("album")
    Photos.Take(self.aspect, function(picture, width, height)
        self.isBusy = false
        local isKept = picture and Album.Add(picture, width, height)
        if picture then Bridge.ReleaseScreenShot(picture) end
        if isKept then Photos.Tell() end
        if self.isClosed then return end
        if isKept then self:Flash() end
        Z.UIMgr:Open("tips", { id = isKept and SAVED or NOT_SAVED })
    end)
end

function Photo:Flash()
    Sounds:Play("UI_Shutter")
    local flash = self.ui.group_flash
    StartCoroutine(function()
        for share = 10, 0, -1 do
            if self.isClosed then return end
            flash.Alpha = share / 12
            WaitForSeconds(0.02)
        end
    end)
end

-- The right stick turns the picture or moves the pointer.
function Photo:Point(on)
    self.points = on
    Mouse:SetMouseVisibleSource(POINTER_SOURCE, on)
end

require("ui.keys").While("photo", Orvex.ZInput.EInputActionEventType.ButtonJustPressed, POINTER, function(view) view:Point(not view.points) end)

function Photo:OnClose()
    self:Point(false)
    Z.UIMgr:Close("album")
    Photos.End()
end

return Photo
