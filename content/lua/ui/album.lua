-- The player's photos, and the colours that they can be given.
local Album, Photos = require("play.album"), require("play.photos")
local KeyHint, text = require("ui.key_hint"), require("utility.text")
local Frames, Bridge, Cancel = Orvex.ZGame.CameraFrameCtrl.Instance, Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local OF_FILE, ALBUM, TAKE = 0, 3, 56
local LIGHT, CONTRAST, COLOUR = 1, 2, 3
local COPIED, NOT_COPIED = 5003, 5004
local WIDTH, HEIGHT, SMALL_WIDTH, SMALL_HEIGHT = 1130, 586, 256, 138
local View = class("Album", require("ui.view"))

local function release(cell)
    if cell.picture then Bridge.ReleaseScreenShot(cell.picture) end
    cell.picture = nil
end

-- As large as it can be.
local function fit(image, width, height)
    local scale = math.min(width / image.width, height / image.height)
    image.RectTransform.SizeDelta = { x = image.width * scale, y = image.height * scale }
    image.Enabled = true
end

function View:OnOpen()
    local ui = self.ui
    self.cells, self.photos = {}, Album.Photos()
    ui.btn_close:AddListener(function() self:Close() end)
    self.grid = self:Cells(ui.grid_photos, function(cell)
        self.cells[cell] = true
        cell.btn_photo:AddListener(function() self:Show(cell.item) end)
    end, function(cell, photo)
        cell.img_row:SetImage(photo == self.shown and "ui/parts/row_chosen" or "ui/parts/row")
        if cell.shown == photo then return end
        cell.rimg_photo.Enabled = false
        cell.rimg_photo:ClearNativeTexture()
        release(cell)
        cell.shown = photo
        local picture = Frames:ReadTextureToSystemAlbum(photo.small, ALBUM)
        if picture == 0 then return end
        cell.picture = picture
        cell.rimg_photo:SetNativeTexture(picture)
        fit(cell.rimg_photo, SMALL_WIDTH, SMALL_HEIGHT)
    end)
    for name, kind in pairs({ light = LIGHT, contrast = CONTRAST, colour = COLOUR }) do
        local slider, most = ui["slider_" .. name], kind == LIGHT and 1.5 or kind == CONTRAST and 50 or 100
        slider.MinValue, slider.MaxValue = -most, most
        slider:AddListener(function(value)
            self.shown[name] = value
            Frames:SetAlbumSecondEdit(kind, value)
        end)
    end
    ui.tags_filter:AddListener(function(tab)
        if self.isShowing then return end
        self.shown.filter = Photos.Filters[tab]
        Frames:SetAlbumSecondFilter(self.shown.filter)
    end)
    ui.btn_copy:AddListener(function() self:Copy() end)
    ui.btn_delete:AddListener(function()
        Album.Delete(self.photos, self.shown)
        self:Show(self.photos[1])
    end)
    self:Text(ui.lab_none, function() return #self.photos > 0 and "" or text("AlbumEmpty", KeyHint.Say("{" .. TAKE .. "}")) end)
    self:Show(self.photos[1])
end

function View:Show(photo)
    local ui = self.ui
    self.shown = photo
    self.grid:Show(self.photos)
    ui.group_tools.Alpha, ui.group_tools.BlocksRaycasts = photo and 1 or 0, photo ~= nil
    ui.rimg_open.Enabled, ui.rimg_open.Texture = false, nil
    ui.lab_date.text = photo and Frames:GetTextureCreateTime(photo.path) or ""
    self:RefreshText(ui.lab_none)
    if not photo then return Frames:UnInitReductionPhot() end
    for _, name in ipairs({ "light", "contrast", "colour" }) do ui["slider_" .. name]:SetValueWithoutNotify(photo[name]) end
    self.isShowing = true
    for tab, filter in pairs(Photos.Filters) do
        if filter == photo.filter then ui.tags_filter:SetTags(tab) end
    end
    self.isShowing = false
    Frames:ReductionPhotoAsync(ui.rimg_open, photo.path, OF_FILE, photo.light, photo.contrast, photo.colour, photo.filter, Cancel.NeverCancelToken)
    self:Fit(photo)
end

-- Its size is known once it shows.
function View:Fit(photo)
    StartCoroutine(function()
        local image = self.ui.rimg_open
        while not self.isClosed and self.shown == photo do
            if image.width > 0 and Frames:CheckPhotoSafe(photo.path) then
                return fit(image, WIDTH, HEIGHT)
            end
            WaitForSeconds(0.02)
        end
    end)
end

function View:Copy()
    local picture = Frames:ReadTextureToSystemAlbum(self.shown.path, ALBUM)
    if picture == 0 then return end
    Frames:SaveToSystemAlbum(picture, function(isSaved)
        Bridge.ReleaseScreenShot(picture)
        Z.UIMgr:Open("tips", { id = isSaved and COPIED or NOT_COPIED })
    end)
end

function View:OnClose()
    if #self.photos > 0 then Album.Save(self.photos) end
    self.ui.rimg_open.Texture = nil
    Frames:UnInitReductionPhot()
    for cell in pairs(self.cells) do
        cell.rimg_photo:ClearNativeTexture()
        release(cell)
    end
end

return View
