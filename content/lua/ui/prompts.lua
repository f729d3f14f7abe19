-- Prompts to press the key for dealing with things in time, once, often or for long, or to move aside. Several can be open; flows know
-- theirs by number. Those to leap know another key, and whoever asks answers it; seen() is called when they have appeared.
local KeyHint = require("ui.key_hint")
local Answers = Weftwright.Logic.EPFlowFromLuaBridge
local Bridge, Cancel = Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local Input, Event = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputActionEventType
local MOVE, INTERACT = 1, 23
local Prompts = class("Prompts", require("ui.view"))

-- What a prompt does with the key: true when it has passed.
local deeds = {
    once = { pressed = function() return true end, answer = Answers.OnQteClickOnce },
    often = {
        pressed = function(prompt)
            prompt.left = prompt.left - 1
            return prompt.left <= 0
        end,
        answer = Answers.OnQteClickMulti,
    },
    long = { answer = Answers.OnQteLongPress },
    aside = { moved = function() return true end, answer = Answers.OnQteSlide },
    leap = {},
}

-- Those that the view has not taken yet.
local asked = {}

function Prompts.Ask(prompt)
    table.insert(asked, prompt)
    Z.UIMgr:Open("prompts")
end

-- A prompt that is over before its view has loaded.
function Prompts.Forget(id)
    for place, prompt in ipairs(asked) do
        if prompt.id == id then return table.remove(asked, place) end
    end
end

function Prompts.Withdraw(id)
    Prompts.Forget(id)
    local view = Z.UIMgr.open.prompts
    if view and view.isReady then view:Remove(id) end
end

function Prompts:OnOpen()
    self.prompts = {}
    self:On("CutsceneQteFail", self.Remove)
end

function Prompts:OnShow()
    for _, prompt in ipairs(asked) do
        self.prompts[prompt.id] = prompt
        Bridge.CreateInstanceAsync("ui/parts/prompt", Cancel.NeverCancelToken, function(node)
            if self.isClosed or self.prompts[prompt.id] ~= prompt then return Bridge.ReleaseInstance(node) end
            self:Place(prompt, node)
        end)
    end
    asked = {}
    if not next(self.prompts) then self:Close() end
end

function Prompts:Place(prompt, node)
    local place, ui = { x = prompt.x, y = prompt.y }, UIBinderToLua(node)
    prompt.node, prompt.ui = node, ui
    node.Transform:SetParent(self.node.Transform, false)
    node.Transform.AnchorMin, node.Transform.AnchorMax, node.Transform.AnchoredPosition = place, place, { x = 0, y = 0 }
    ui.img_aside.Scenode:SetActive(prompt.deed == "aside")
    ui.comp_key.Scenode:SetActive(prompt.deed ~= "aside")
    KeyHint.Show(ui, prompt.key or INTERACT)
    ui.img_icon.Enabled = false
    if prompt.icon and prompt.icon ~= "" then ui.img_icon:SetImage(prompt.icon) end
    self:Tell(prompt)
    if prompt.seen then prompt.seen() end
end

function Prompts:Tell(prompt)
    if prompt.ui then prompt.ui.lab_left.text = prompt.left and tostring(prompt.left) or "" end
end

function Prompts:Remove(id)
    local prompt = self.prompts[id]
    if not prompt then return end
    self.prompts[id] = nil
    if prompt.node then Bridge.ReleaseInstance(prompt.node) end
    if not next(self.prompts) then self:Close() end
end

function Prompts:Pass(prompt)
    self:Remove(prompt.id)
    deeds[prompt.deed].answer(prompt.id)
end

function Prompts:Feel(what)
    local passed = {}
    for _, prompt in pairs(self.prompts) do
        local feel = deeds[prompt.deed][what]
        if feel and feel(prompt) then table.insert(passed, prompt) else self:Tell(prompt) end
    end
    for _, prompt in ipairs(passed) do self:Pass(prompt) end
end

-- The key is held: those that want that have passed if it still is after their time.
function Prompts:Hold()
    self.hold = {}
    local hold = self.hold
    for _, prompt in pairs(self.prompts) do
        if prompt.deed == "long" then
            self:After(prompt.seconds, function()
                if self.hold == hold and self.prompts[prompt.id] == prompt then self:Pass(prompt) end
            end)
        end
    end
end

function Prompts:OnClose()
    for _, prompt in pairs(self.prompts) do
        if prompt.node then Bridge.ReleaseInstance(prompt.node) end
    end
end

local function on(event, action, deed)
    Input:AddInputEventDelegate(function()
        local view = Z.UIMgr.open.prompts
        if view and view.isReady then deed(view) end
    end, event, action)
end

function Prompts.Init()
    on(Event.ButtonJustPressed, INTERACT, function(view)
        view:Hold()
        view:Feel("pressed")
    end)
    on(Event.ButtonJustReleased, INTERACT, function(view) view.hold = nil end)
    on(Event.Vector2JustChanged, MOVE, function(view) view:Feel("moved") end)
end

return Prompts
