local Session = require("login.session")
local Lang = Orvex.Module.StringPoolManager.Lang
local SignIn = class("SignIn")

function SignIn:OnOpen(message)
    local function enter() StartCoroutine(self.Enter, self) end
    self.ui.btn_enter:AddListener(enter)
    self.ui.btn_settings:AddListener(function() Z.UIMgr:Open("settings") end)
    self.ui.input_name:AddSubmitListener(enter)
    self.ui.input_name:AddListener(function() self:Say("") end)
    self.ui.btn_enter.Interactable = true
    -- The client may open it too, with values of its own.
    self:Say(type(message) == "string" and message or "")
end

function SignIn:Enter()
    if not self.ui.btn_enter.Interactable then return end
    local name = self.ui.input_name.text:match("^%s*(.-)%s*$")
    if name == "" then return self:Say("SignInNoName") end
    self:Say("SignInConnecting")
    self.ui.btn_enter.Interactable = false
    if Session.Start(name) then
        Z.UIMgr:Close("sign_in")
        Z.UIMgr:Open("surroundings")
        Z.UIMgr:Open("character")
    else
        self.ui.btn_enter.Interactable = true
        self:Say("SignInFailed")
    end
end

function SignIn:Say(key)
    self.ui.lab_state.text = key == "" and "" or Lang(key)
end

return SignIn
