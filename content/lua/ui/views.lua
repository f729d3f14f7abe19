-- All views by name. Their class is the module ui.<name>, their template ui/views/<name>. While one with a pointer is open, the mouse
-- does not turn the camera.
local Layer = Orvex.ZUi.EUiLayer

return {
    sign_in = { layer = Layer.UILayerMain, pointer = true },
    character = { layer = Layer.UILayerMain },
    keys_note = { layer = Layer.UILayerMain },
    surroundings = { layer = Layer.UILayerMain },
    bag = { layer = Layer.UILayerMain, pointer = true },
    chat = { layer = Layer.UILayerMain, pointer = true },
    quick_choice = { layer = Layer.UILayerMain, pointer = true },
    settings = { layer = Layer.UILayerFunc, pointer = true },
    loading = { layer = Layer.UILayerSystem },
    shade = { layer = Layer.UILayerSystem },
    reconnect = { layer = Layer.UILayerSystem, pointer = true },
}
