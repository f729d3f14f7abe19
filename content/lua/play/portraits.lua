-- Pictures of characters' heads, taken of a second body that goes again.
local Models, Bridge, Cancel = Orvex.ZGame.ZModelManager, Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local Portraits = {}

-- Calls show(number of the picture) when it is there. It stays until the next one is taken. Calls missed(), if given, when a
-- change of scene or a slow start has spoilt it.
function Portraits.Take(model, show, missed)
    Models.Instance:CloneModelByLua(model, nil, function(body)
        Bridge.CreatModelSnapshotHead(body, Cancel.NeverCancelToken, function(picture)
            Models.Instance:RecycleModel(body)
            if picture ~= 0 then show(picture) elseif missed then missed() end
        end, nil)
    end)
end

return Portraits
