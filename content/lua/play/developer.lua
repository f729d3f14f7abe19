-- Keys of those who work on the game: F12 lists their tools, which are there with --development alone.
local Tools = DebugGUIView
local Developer = {}

function Developer.Init()
    if not Tools then return end
    local function on(name, action) Z.Events.Add(name, action, Developer) end
    on("ON_GMMAIN_VISIBLE", Tools.SwitchList)
    on("ON_GMBUTTON_VISIBLE", Tools.SwitchButton)
    on("ON_GM_VISIBLE", Tools.SwitchAll)
    on("ON_GM_INPUTUP", function() Tools.MoveInList(-1) end)
    on("ON_GM_INPUTDOWN", function() Tools.MoveInList(1) end)
    on("ON_GM_INPUTTAB", Tools.OpenFromList)
    on("OnEnterScene", function()
        if not Z.UIMgr:IsActive("helper") then Z.UIMgr:Open("helper") end
    end)
end

return Developer
