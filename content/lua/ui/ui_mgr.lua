-- Opens and closes the views of "ui.views". From those that are open follows who has the pointer and the keys, and what is drawn.
local views = require("ui.views")
local try = require("utility.try")
local Bridge, Cancel = Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local Root, Layer, Source = Orvex.ZUi.ZUiRoot, Orvex.ZUi.EUiLayer, Orvex.ZGame.EIgnoreMaskSource.EUIView
local Mouse, PointerSource = Orvex.ZInput.ZMouseManager, Orvex.ZInput.EMouseLockSource.UI
local Cameras, Profiler = Orvex.ZGame.CameraManager, Orvex.ZGame.UIOpenProfiler
local Stage, Masks, Sounds = Orvex.ZUi.ZUnrealSceneMgr, Orvex.ZUi.ZSceneMaskMgr, Orvex.ZAdare.ZAdareMgr
local Hud, BLURRED = Layer.UILayerMain, "behind views"
local ALL_INPUT, OPENING = 0x7FFFFFFFFFFFFFFF, 1

-- The open views by name, and from the lowest to the one on top; whether one lies over the HUD's right side, and whether one has the pointer.
local UIMgr = { open = {}, stack = {}, coversRight = false, hasPointer = false }
local isHudCovered, isWorldCovered, isStageSeen, isBlurred = false, false, false, false

local function place(view)
    local stack, at = UIMgr.stack, #UIMgr.stack
    while at > 0 and views[stack[at].name].layer > views[view.name].layer do at = at - 1 end
    table.insert(stack, at + 1, view)
end

local function forget(view)
    UIMgr.open[view.name] = nil
    view.isClosed = true
    for at, other in ipairs(UIMgr.stack) do
        if other == view then table.remove(UIMgr.stack, at) end
    end
    Z.Events.RemoveAll(view)
    UIMgr:Refresh()
end

local function show(view, node)
    local root = Root.Instance
    view.node, node.Name = node, view.name
    root:SetLayerTrans(node, views[view.name].layer)
    root:ResetViewTrans(node)
    view.ui = UIBinderToLua(node)
    view:OnOpen()
    view.isReady = true
    view:OnShow(view.argument)
    Profiler.Instance:StopOpenRecord(view.name)
end

-- Who opens a view to write in it begins at once: until its field is there, nobody gets the letters.
local function hold(view, waits)
    if views[view.name].typing then Orvex.ZGame.ZIgnoreMgr.Instance:SetInputIgnore(ALL_INPUT, waits, Source, OPENING) end
end

-- What the player opens and closes is heard.
local function sound(name, event)
    if views[name].back and not views[name].silent then Sounds.Instance:Play(event) end
end

-- Talks and the like hide whole layers.
local function isSeen(view) return Root.Instance:GetLayerVisible(views[view.name].layer) end

-- A view that is open gets the new argument.
function UIMgr:Open(name, argument)
    local view = self.open[name]
    if view then
        view.argument = argument
        if view.isReady then try(view.OnShow, view, argument) end
        return
    end
    assert(views[name], name)
    view = setmetatable({ name = name, argument = argument, covers = views[name].covers, texts = {}, lists = {}, ends = {} }, require("ui." .. name))
    self.open[name] = view
    place(view)
    self:Refresh()
    Profiler.Instance:StartOpenRecord(name)
    sound(name, "UI_Open")
    hold(view, true)
    Bridge.CreateInstanceAsync("ui/views/" .. name, Cancel.NeverCancelToken, function(node)
        hold(view, false)
        -- Closed before it was there.
        if view.isClosed then return Bridge.ReleaseInstance(node) end
        if not try(show, view, node) then self:Close(name) end
    end, function(failure)
        hold(view, false)
        DAraz.ZDebug.LogError(("The view %s has no template: %s"):format(name, failure))
        if not view.isClosed then forget(view) end
    end)
end

function UIMgr:Close(name)
    local view = self.open[name]
    if not view then return end
    sound(name, "UI_Close")
    forget(view)
    if view.isReady then try(view.OnClose, view) end
    if view.node then
        try(view.End, view)
        Bridge.ReleaseInstance(view.node)
    end
end

-- The client is done with it.
function UIMgr:Dismiss(name)
    local view = self.open[name]
    if view and not (view.isReady and view:OnLeave()) then self:Close(name) end
end

-- What covers the HUD takes the place of what the player has opened beside it.
function UIMgr:Switch(name, argument)
    if self.open[name] then return self:Close(name) end
    if views[name].covers then self:CloseScreens() end
    self:Open(name, argument)
end

function UIMgr:CloseAll()
    for at = #self.stack, 1, -1 do
        if self.stack[at] then self:Close(self.stack[at].name) end
    end
end

-- What the player has opened himself. What stories bring lies above that.
function UIMgr:CloseScreens()
    for at = #self.stack, 1, -1 do
        local view = self.stack[at]
        if view and views[view.name].back and views[view.name].layer < Layer.UILayerDramaBottom then self:Dismiss(view.name) end
    end
end

-- The client asks this.
function UIMgr:IsActive(name) return self.open[name] ~= nil end

-- For reports.
function UIMgr:GetAllActiveViewNames()
    local names = {}
    for _, view in ipairs(self.stack) do table.insert(names, view.name) end
    return table.concat(names, ", ")
end

-- The player is in the world, whatever covers it.
function UIMgr:IsInWorld() return self.stack[1] ~= nil and views[self.stack[1].name].layer <= Hud end

-- A view may change what it covers while it is open.
function UIMgr:Cover(view, what)
    view.covers = what
    self:Refresh()
end

-- The client calls for it too when it shows or hides a layer.
function UIMgr:Refresh()
    local hasPointer, coversRight, coversHud, coversWorld, showsStage, blurs = false, false, false, false, false, false
    for _, view in ipairs(self.stack) do
        if isSeen(view) then
            hasPointer = hasPointer or views[view.name].pointer == true
            coversRight = coversRight or views[view.name].right == true
            coversHud = coversHud or view.covers ~= nil
            coversWorld = coversWorld or view.covers == "world"
            blurs = blurs or views[view.name].blurs == true
            showsStage = showsStage or view.covers == "stage" and Stage.Instance.IsUnrealSceneState
        end
    end
    Mouse.Instance:SetMouseVisibleSource(PointerSource, hasPointer)
    if hasPointer ~= self.hasPointer then
        self.hasPointer = hasPointer
        Z.Events.Send("POINTER_TAKEN")
    end
    if coversRight ~= self.coversRight then
        self.coversRight = coversRight
        Z.Events.Send("RIGHT_COVERED")
    end
    if coversWorld ~= isWorldCovered or showsStage ~= isStageSeen then
        isWorldCovered, isStageSeen = coversWorld, showsStage
        Cameras.Instance:RefreshCameraCullingMask(coversWorld, showsStage)
    end
    if blurs ~= isBlurred then
        isBlurred = blurs
        if blurs then Masks.Instance:CaptureScreen(BLURRED, true, nil, true) else Masks.Instance:ClearSceneMaskTexture(BLURRED) end
    end
    if coversHud ~= isHudCovered then
        isHudCovered = coversHud
        Root.Instance:SetLayerIgnore(Hud, coversHud, Source, false)
    end
end

-- From its opening on, until the cursor leaves the field.
local function isTypedIn(view)
    local field = views[view.name].typing
    return field ~= nil and not (view.isReady and not view.ui[field].IsFocused)
end

-- Whether the view would open behind another that one clicks on, or beside one in which one writes.
local function isBehind(name)
    local layer = views[name].layer
    for _, view in ipairs(UIMgr.stack) do
        local other = views[view.name]
        local isOver = other.layer > layer or other.layer == layer and isTypedIn(view)
        if other.pointer and isOver and isSeen(view) then return true end
    end
    return false
end

-- Hints that come and go by themselves lie on top of nothing.
local function topmost()
    for at = #UIMgr.stack, 1, -1 do
        local view = UIMgr.stack[at]
        if isSeen(view) and (views[view.name].back or view.covers) then return view.name end
    end
end

-- Keys count only while nothing covers the world.
function UIMgr:HearsKey(name) return self:IsInWorld() and Root.Instance:GetLayerVisible(Hud) and not isBehind(name) end

-- A key also closes its view while that is on top.
function UIMgr:Press(name)
    if self:HearsKey(name) or topmost() == name then self:Switch(name) end
end

-- Closes what lies on top. False when nothing is there that could be closed, nor anything that covers the rest.
function UIMgr:Back()
    if Orvex.ZUi.ZSdftDropdown.CloseOpened() then return true end
    for at = #self.stack, 1, -1 do
        local view = self.stack[at]
        if isSeen(view) then
            if views[view.name].back then
                if not view:OnBack() then self:Close(view.name) end
                return true
            end
            if view.covers then return true end
        end
    end
    return false
end

return UIMgr
