-- How the chapter closes: the photo that was asked for hangs there for a while, then what is still ahead.
local Album = require("play.album")
local Frames, Bridge = Orvex.ZGame.CameraFrameCtrl.Instance, Orvex.LuaAsyncBridge
-- The last picture is looked at for a moment at least: a press may still have been meant for the photo.
local ALBUM, FADE, STAY, LEAST = 3, 0.8, 6, 1
local WIDTH, HEIGHT = 1300, 760
local Ending = class("Ending", require("ui.view"))

function Ending:OnOpen()
    Z.UIMgr:Close("photo")
    -- The rewards are told of afterwards.
    Z.Events.Send("CUTSCENE_HIDE_UI", true)
    self.ui.btn_on:AddListener(function() self:GoOn() end)
    local photo = Album.Photos()[1]
    self.picture = photo and Frames:ReadTextureToSystemAlbum(photo.path, ALBUM) or 0
    if self.picture ~= 0 then self:Hang() end
    self.ui.motween_all:DoCanvasGroup(1, FADE, false, nil)
    if self.picture == 0 then self:Turn() else self:After(STAY, self.Turn) end
end

-- As large as the wall allows. Its size is known once it shows.
function Ending:Hang()
    local image = self.ui.rimg_photo
    image:SetNativeTexture(self.picture)
    StartCoroutine(function()
        while not self.isClosed and image.width == 0 do WaitForSeconds(0.02) end
        if self.isClosed then return end
        local scale = math.min(WIDTH / image.width, HEIGHT / image.height)
        self.ui.comp_frame.Scenode.Transform.SizeDelta = { x = image.width * scale + 28, y = image.height * scale + 28 }
        self.ui.comp_frame.Scenode:SetActive(true)
    end)
end

function Ending:GoOn()
    if self.mayLeave then self:Leave() else self:Turn() end
end

function Ending:Turn()
    if self.isLast then return end
    self.isLast = true
    local ui = self.ui
    ui.motween_caption:DoCanvasGroup(0, FADE / 2, false, function()
        -- The photo would shine through when all fades.
        ui.motween_ahead:DoCanvasGroup(1, FADE, false, function() ui.comp_frame.Scenode:SetActive(false) end)
    end)
    self:After(LEAST, function() self.mayLeave = true end)
    self:After(STAY, self.Leave)
end

function Ending:Leave()
    if self.isLeaving then return end
    self.isLeaving = true
    self.ui.motween_all:DoCanvasGroup(0, FADE, false, function() self:Close() end)
end

function Ending:OnBack()
    self:GoOn()
    return true
end

function Ending:OnClose()
    Z.Events.Send("CUTSCENE_HIDE_UI", false)
    if self.picture == 0 then return end
    self.ui.rimg_photo:ClearNativeTexture()
    Bridge.ReleaseScreenShot(self.picture)
end

return Ending
