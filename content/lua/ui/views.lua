-- All views by name. Their class is the module ui.<name>, their template ui/views/<name>.
--   layer      where it is drawn; what lies in UILayerMain is there while the player is in the world
--   pointer    the mouse is for clicking on it and does not turn the camera
--   key        number of the action that opens it, and closes it again
--   back       Escape closes it
--   silent     it comes and goes by itself, so nobody hears it
--   typing     the field in which one writes as soon as it opens
--   right      it lies over the right side of the HUD, which is hidden meanwhile
--   blurs      the world behind it is a blurred picture, which stands still
--   covers     "hud": what lies in UILayerMain is hidden, and no key opens anything; "world": the world is not drawn either;
--              "stage": a small scene is drawn in its place ("ui.stage")
local Layer = Orvex.ZUi.EUiLayer
local EnableMap, Chat, Role, Backpack, QuickItemUsage, ExpressionFast = 26, 29, 30, 32, 44, 73

return {
    sign_in = { layer = Layer.UILayerFunc, pointer = true },
    character = { layer = Layer.UILayerMain },
    minimap = { layer = Layer.UILayerMain },
    guide = { layer = Layer.UILayerMain },
    buffs = { layer = Layer.UILayerMain },
    pointers = { layer = Layer.UILayerMain },
    battle_hit = { layer = Layer.UILayerMain },
    combo = { layer = Layer.UILayerMain },
    combat = { layer = Layer.UILayerMain },
    target = { layer = Layer.UILayerMain },
    stick = { layer = Layer.UILayerMain },
    boss = { layer = Layer.UILayerMain },
    danger = { layer = Layer.UILayerMain },
    keys_note = { layer = Layer.UILayerMain },
    quest_card = { layer = Layer.UILayerMain },
    surroundings = { layer = Layer.UILayerMain },
    deeds = { layer = Layer.UILayerMain },
    bag = { layer = Layer.UILayerFunc, pointer = true, back = true, blurs = true, key = Backpack, right = true },
    map = { layer = Layer.UILayerFunc, pointer = true, back = true, key = EnableMap, blurs = true, covers = "hud" },
    figure = { layer = Layer.UILayerFunc, pointer = true, back = true, key = Role, covers = "stage" },
    person = { layer = Layer.UILayerFunc, pointer = true, back = true, silent = true },
    chat = { layer = Layer.UILayerFunc, pointer = true, back = true, key = Chat, typing = "input_text" },
    quick_choice = { layer = Layer.UILayerFunc, pointer = true, back = true, key = QuickItemUsage },
    gestures = { layer = Layer.UILayerFunc, pointer = true, back = true, key = ExpressionFast },
    settings = { layer = Layer.UILayerFuncPopup, pointer = true, back = true, blurs = true, covers = "hud" },
    results = { layer = Layer.UILayerDramaBottom, back = true, covers = "hud", silent = true },
    fallen = { layer = Layer.UILayerDramaBottom, covers = "hud" },
    new_level = { layer = Layer.UILayerTip },
    tips = { layer = Layer.UILayerTip },
    story_picture = { layer = Layer.UILayerDramaBottom, covers = "hud" },
    talk = { layer = Layer.UILayerDramaTop, pointer = true, back = true, silent = true },
    ending = { layer = Layer.UILayerDramaTop, pointer = true, back = true, covers = "hud" },
    story_message = { layer = Layer.UILayerDramaTop, pointer = true, back = true },
    prompts = { layer = Layer.UILayerDramaTop },
    curtain = { layer = Layer.UILayerTop },
    waiting = { layer = Layer.UILayerTip },
    loading = { layer = Layer.UILayerSystem, covers = "world" },
    shade = { layer = Layer.UILayerSystem, covers = "hud" },
    reconnect = { layer = Layer.UILayerSystem, pointer = true, covers = "hud" },

    -- Cutscenes
    cutscene = { layer = Layer.UILayerDramaBottom },
    skip = { layer = Layer.UILayerDramaTop, back = true, silent = true },

    -- Riding
    mounts = { layer = Layer.UILayerFunc, pointer = true, back = true },

    -- Homes and fishing
    home_editor = { layer = Layer.UILayerFunc, pointer = true, back = true, covers = "hud" },
    home_light = { layer = Layer.UILayerFunc, silent = true },
    fishing = { layer = Layer.UILayerFunc, silent = true, right = true },

    -- Services
    shop = { layer = Layer.UILayerFuncPopup, pointer = true, back = true, blurs = true },
    news = { layer = Layer.UILayerFuncPopup, pointer = true, back = true },

    -- Photos
    photo = { layer = Layer.UILayerFunc, pointer = true, back = true, covers = "hud" },
    report = { layer = Layer.UILayerFuncPopup, pointer = true, back = true, covers = "hud" },
    album = { layer = Layer.UILayerFuncPopup, pointer = true, back = true },

    -- Picture
    -- What developers bring up with rings drawn by both mouse buttons, and what it opens.
    helper = { layer = Layer.UILayerTop },
    zrp_setting = { layer = Layer.UILayerFuncPopup, pointer = true, back = true, blurs = true, covers = "hud" },
}
