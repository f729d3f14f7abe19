-- Pictures of characters down to the belt, taken of a second body that goes again. Heads of all sizes are whole in them.
local Models, Bridge, Cancel = Orvex.ZGame.ZModelManager, Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local WIDTH, HEIGHT, NOBODY = 168, 233, 0
local Portraits = {}
local latest

-- As large as it is shown: in two steps, since only halves keep all lines.
local function shrink(picture)
    local half = Bridge.ResizeTextureSizeForAlbum(picture, NOBODY, 2 * WIDTH, 2 * HEIGHT)
    local small = Bridge.ResizeTextureSizeForAlbum(half, NOBODY, WIDTH, HEIGHT)
    Bridge.ReleaseScreenShot(half)
    return small
end

-- Calls show(number of the picture) when it is there. It stays until the next one is taken. Calls missed(), if given, when a
-- change of scene or a slow start has spoilt it.
function Portraits.Take(model, show, missed)
    Models.Instance:CloneModelByLua(model, nil, function(body)
        Bridge.CreatModelSnapshotHalf(body, Cancel.NeverCancelToken, function(picture)
            Models.Instance:RecycleModel(body)
            if picture == 0 then
                if missed then missed() end
                return
            end
            local before = latest
            latest = shrink(picture)
            show(latest)
            if before then Bridge.ReleaseScreenShot(before) end
        end, nil)
    end)
end

return Portraits
