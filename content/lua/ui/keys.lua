-- The keys that open views, and the one that closes them.
local Input = Orvex.ZInput.ZInputManager.Instance
local Modes, Typing = Orvex.ZInput.ZInputMapModeMgr.Instance, Orvex.ZInput.EInputMode.Default
local JustPressed = Orvex.ZInput.EInputActionEventType.ButtonJustPressed
local Chat, Backpack, QuickItemUsage = 29, 32, 44
local VIEWS = { [Chat] = "chat", [Backpack] = "bag", [QuickItemUsage] = "quick_choice" }
-- What lies on top goes first.
local CLOSABLE = { "settings", "quick_choice", "bag", "chat" }

local Keys = {}

function Keys:OnBack()
    -- Who types ends only that.
    if Modes.InputMode == Typing and Z.UIMgr:IsActive("character") then return end
    -- It only ends the wait for a new key.
    if Z.UIMgr:IsActive("settings") and require("settings.keys").isWaiting() then return end
    for _, name in ipairs(CLOSABLE) do
        if Z.UIMgr:IsActive(name) then return Z.UIMgr:Close(name) end
    end
    if Z.UIMgr:IsActive("character") then Z.UIMgr:Open("settings") end
end

function Keys:Init()
    Z.Events.Add("InputUIBackKey", self.OnBack, self)
    for action, view in pairs(VIEWS) do
        Input:AddInputEventDelegate(function()
            if Z.UIMgr:IsActive("character") then Z.UIMgr:Switch(view) end
        end, JustPressed, action)
    end
end

return Keys
