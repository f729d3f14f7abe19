-- The player's photos. Their files stay as they were taken: the colours that they were given later lie beside their names, in what
-- is kept for the character.
local Frames, Bridge, Data = Orvex.ZGame.CameraFrameCtrl.Instance, Orvex.LuaAsyncBridge, Orvex.Utility.LocalUserDataManager
local try = require("utility.try")
local CHARACTER, KEY, NOBODY = 3, "Photos", 0
local ORIGINAL, THUMBNAIL = 1, 3
local LINE = "^([^|]+)|([^|]+)|([^|]+)|([^|]+)|([^|]+)|([^|]*)$"
local WIDTH = 384

local Album = {}

local function save(photos)
    local lines = {}
    for _, photo in ipairs(photos) do
        table.insert(lines, table.concat({ photo.path, photo.small, photo.light, photo.contrast, photo.colour, photo.filter }, "|"))
    end
    Data.SetStringByLua(CHARACTER, KEY, table.concat(lines, "\n"))
    Data.Save()
end

-- The latest first. What cannot be read or whose file is gone is left out.
function Album.Photos()
    local photos = {}
    for line in (Data.GetStringByLua(CHARACTER, KEY, "") or ""):gmatch("[^\n]+") do
        local path, small, light, contrast, colour, filter = line:match(LINE)
        light, contrast, colour = tonumber(light), tonumber(contrast), tonumber(colour)
        if light and contrast and colour and Frames:CheckPhotoSafe(path) then
            table.insert(photos, { path = path, small = small, light = light, contrast = contrast, colour = colour, filter = filter })
        end
    end
    return photos
end

-- False when it could not be kept.
function Album.Add(picture, width, height)
    local photos, photo = Album.Photos(), { light = 0, contrast = 0, colour = 0, filter = "" }
    local small = Bridge.ResizeTextureSizeForAlbum(picture, NOBODY, WIDTH, WIDTH * height // width)
    local isKept = try(function()
        photo.path = assert(Frames:SaveToCacheAlbum(ORIGINAL, picture, true))
        photo.small = assert(Frames:SaveToCacheAlbum(THUMBNAIL, small, true))
        table.insert(photos, 1, photo)
        save(photos)
    end)
    Bridge.ReleaseScreenShot(small)
    -- On a full disk there may be room for one of the two.
    if not isKept and photo.path then Frames:DeleteTextureToSystemAlbum(photo.path) end
    return isKept
end

function Album.Save(photos) save(photos) end

function Album.Delete(photos, photo)
    for at, other in ipairs(photos) do
        if other == photo then table.remove(photos, at) end
    end
    save(photos)
    Frames:DeleteTextureToSystemAlbum(photo.path)
    Frames:DeleteTextureToSystemAlbum(photo.small)
end

return Album
