-- The camera in the player's hand. While it is there, keys move it, and what it changes is as before once it is put away.
local Frames, Bridge, Cancel = Orvex.ZGame.CameraFrameCtrl.Instance, Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local Ignoring, Source, Move = Orvex.ZGame.ZIgnoreMgr.Instance, Orvex.ZGame.EIgnoreMaskSource.EUIView, 1
local Root = Orvex.ZUi.ZUiRoot.Instance
local Entities, Actions = Orvex.ZGame.ZEntityMgr.Instance, Orvex.ZAnim.ZAnimActionPlayMgr.Instance
local Gestures, Fishing = require("play.gestures"), require("play.fishing")
local CAMERA, NOBODY = 20, 0
-- Photo types, and kinds of who can be hidden.
local calls = require("net.service").New("Photos", 78137250, { Took = 1 })
local Photos = { USUAL = 0, SELF = 8, EYES = 9, ME = 1, WEAPON = 10, OTHERS = 11, PEOPLE = 7, MONSTERS = 9 }
Photos.Filters = { [0] = "", "warm", "cool", "faded", "grey" }

local hidden, isMoveMasked = {}, false
-- Stands in the character's place, held in one moment of a pose.
local double, isDoubleThere, moment

-- Keys that walk shift the picture instead.
local function maskMove(on)
    if on == isMoveMasked then return end
    isMoveMasked = on
    Ignoring:SetInputIgnore(Move, on, Source, CAMERA)
end

function Photos.Begin()
    hidden = {}
    Frames:RecordCameraInitialParameters()
    Bridge.SetHudSwitch(false)
    Photos.Choose(Photos.USUAL)
end

function Photos.Choose(kind)
    Photos.LetGo()
    maskMove(kind == Photos.USUAL)
    Frames:SetPhotoType(kind)
end

-- In the usual kind of photo. Who walks away is no longer held.
function Photos.SwitchWalking()
    Photos.LetGo()
    maskMove(not isMoveMasked)
end

function Photos.MayWalk() return not isMoveMasked end

local function stand()
    if isDoubleThere then Actions:SetActionPersistTime(double, moment * Actions:GetActionTotalTime(double)) end
end

-- share: of the time that the pose takes
function Photos.Hold(pose, share)
    if hidden[Photos.ME] then return end
    maskMove(true)
    moment = share
    if double then return stand() end
    local new = Actions:CloneModelForPhoto(Entities.PlayerEnt)
    double = new
    Actions:PlayAction(new, pose, false, 0, -1, false, 0, false, false, Gestures.ThingFor(pose))
    StartCoroutine(function()
        repeat
            WaitForSeconds(0)
            if double ~= new then return end
        until new.ModelGoComp.IsLoadFinished
        isDoubleThere = true
        Frames:SetEntityShow(Photos.ME, false)
        stand()
    end)
end

function Photos.LetGo()
    if not double then return end
    Actions:RecyclePhotoModel(double)
    if isDoubleThere then Frames:SetEntityShow(Photos.ME, true) end
    double, isDoubleThere = nil, false
end

-- Hiding is counted.
function Photos.Show(kind, isShown)
    if kind == Photos.ME then Photos.LetGo() end
    if (not hidden[kind]) == isShown then return end
    hidden[kind] = not isShown or nil
    Frames:SetEntityShow(kind, isShown)
end

function Photos.Filter(name)
    if name == "" then Frames:SetDefineFilterAsync() else Frames:SetFilterAsync(name) end
end

-- Everything that is not round the player blurs, the more the higher; 0 for a sharp picture.
function Photos.Blur(share)
    Frames:SetDepthTog(share > 0)
    if share == 0 then return end
    Frames:SetIsFocusTarget(true)
    Frames:SetFocusOnPlayer()
    Frames:SetAperture(32 - 24 * share)
end

-- Calls done(number of the picture, its width, its height), or done() when there is none. The caller gives it back. Aspect: width by height, nil for all.
function Photos.Take(aspect, done)
    local size = Root.CurScreenSize
    local height = math.tointeger(size.y)
    local width = math.tointeger(aspect and math.min(size.x, size.y * aspect // 1) or size.x)
    Bridge.TakeScreenShotByAspectWithRect(math.tointeger(size.x), height, Cancel.NeverCancelToken, NOBODY, (size.x - width) // 2, 0, width, height, function(picture)
        if picture == 0 then done() else done(picture, width, height) end
    end, function() done() end)
end

-- Some want to be on one.
function Photos.Tell()
    StartCoroutine(function() calls:Call("Took", "Zphotos.TookRequest", {}, "Zphotos.TookReply") end)
end

function Photos.End()
    Photos.LetGo()
    for kind in pairs(hidden) do Frames:SetEntityShow(kind, true) end
    hidden = {}
    maskMove(false)
    Frames:ResetCameraInitialParameters(true)
    Bridge.SetHudSwitch(true)
end

-- The camera takes the place of screens that are open. Who fishes has no hand free for it.
function Photos.Init()
    Z.Events.Add("TakePhoto", function()
        local view = Z.UIMgr.open.photo
        if view then
            if view.isReady then view:Shoot() end
        elseif Z.UIMgr:HearsKey("photo") and not Fishing.stage then
            Z.UIMgr:Switch("photo")
        end
    end)
end

return Photos
