local Session = require("login.session")
local Lang = Orvex.Module.StringPoolManager.Lang
local Device, Scope, Chosen = Orvex.Utility.LocalUserDataManager, 0, "CHARACTER_LOOK"
local SignIn = class("SignIn")

-- Genders and outfits, in the order of their texts.
local looks = { { 2, 1 }, { 1, 1 }, { 2, 2 }, { 1, 2 } }

function SignIn:OnOpen(message)
    local function enter() StartCoroutine(self.Enter, self) end
    self.ui.btn_enter:AddListener(enter)
    self.ui.btn_settings:AddListener(function() Z.UIMgr:Open("settings") end)
    self.ui.input_name:AddSubmitListener(enter)
    self.ui.input_name:AddListener(function() self:Say("") end)
    self.ui.btn_enter.Interactable = true
    local names = {}
    for i = 1, #looks do names[i] = Lang("SignInLook" .. i) end
    self.ui.choice_look:ClearAll()
    self.ui.choice_look:AddOptions(names)
    self.ui.choice_look:SetValueWithoutNotify(Device.GetIntByLua(Scope, Chosen, 0))
    self.ui.choice_look:AddListener(function(index) Device.SetIntByLua(Scope, Chosen, index) end)
    -- The client may open it too, with values of its own.
    self:Say(type(message) == "string" and message or "")
end

function SignIn:Enter()
    if not self.ui.btn_enter.Interactable then return end
    local name = self.ui.input_name.text:match("^%s*(.-)%s*$")
    if name == "" then return self:Say("SignInNoName") end
    self:Say("SignInConnecting")
    self.ui.btn_enter.Interactable = false
    local look = looks[self.ui.choice_look.Value + 1]
    if Session.Start(name, look[1], look[2]) then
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
