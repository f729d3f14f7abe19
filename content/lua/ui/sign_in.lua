local Session = require("login.session")
local text = require("utility.text")
local Device, Scope, Chosen, Last = Orvex.Utility.LocalUserDataManager, 0, "CHARACTER_LOOK", "CHARACTER_NAME"
local Login, Updates = Orvex.SDK.ZLogin, Orvex.SDK.ZHotUpdate
local SignIn = class("SignIn", require("ui.view"))

function SignIn.Init() Z.UIMgr:Open("sign_in") end

-- Genders and outfits, in the order of their texts.
local looks = { { 2, 1 }, { 1, 1 }, { 2, 2 }, { 1, 2 } }

-- Each account has characters of its own; who has none plays as a guest. The name of the last one stands in the empty field, and
-- counts until another one is written.
local GUEST = ""
local account, id = GUEST, ""
local function lastName(of) return Device.GetStringByLua(Scope, Last .. (of or account), "") end

-- Where the look of a character is kept: the same name may be another one's on another server.
local function lookOf(name) return table.concat({ Chosen, Session.Server(), id, name }, "\n") end

-- Whose characters these are, and who waits meanwhile.
local function whose()
    if account == GUEST then return "" end
    local name, guest = Login.GetAccountExtInfo("Name") or "", lastName(GUEST)
    return guest == "" and name or name .. "\n" .. text("SignInGuest", guest)
end

function SignIn:OnOpen()
    local ui = self.ui
    local function enter() StartCoroutine(self.Enter, self) end
    ui.btn_enter:AddListener(enter)
    ui.btn_settings:AddListener(function() Z.UIMgr:Open("settings") end)
    ui.btn_account:AddListener(Login.UserCenter)
    ui.btn_news:AddListener(function() Z.UIMgr:Open("news") end)
    ui.input_name:AddSubmitListener(enter)
    ui.input_name:AddListener(function()
        self:Text(ui.lab_state)
        self:RecallLook()
    end)
    ui.btn_enter.Interactable = true
    self:Text(ui.lab_title, require("login.greeting"))
    self:Text(ui.lab_last, function() return lastName() ~= "" and lastName() or text("SignInName") end)
    self:Text(ui.lab_account, whose)
    self:ShowLooks()
    self:RecallLook()
    self:On("LanguageChange", self.ShowLooks)
    self:On("ON_LOGIN", self.Know)
    self:On("ON_AUTO_LOGIN", self.Know)
    self:On("ON_ACCOUNT_UPDATE", self.RefreshTexts)
    self:On("ON_LOGOUT", function() Login.AutoLogin() end)
    Login.AutoLogin()
    ui.input_name:Select()
end

function SignIn:Know(login)
    if login.ErrorCode ~= 0 then return end
    id = login.OpenID
    account = Login.IsGuest and GUEST or "_" .. id
    self:RefreshTexts()
    self:RecallLook()
end

-- The client may open it too, with values of its own.
function SignIn:OnShow(message)
    if type(message) == "string" then return self:Text(self.ui.lab_state, message) end
    self:Text(self.ui.lab_state)
    -- Who has played for long may have missed it.
    Updates.CheckUpdate(function(_, isNew)
        if isNew and not self.isClosed then self:Text(self.ui.lab_state, "SignInUpdate") end
    end)
end

function SignIn:ShowLooks()
    local choice, names = self.ui.choice_look, {}
    local shown = choice.Value
    for i = 1, #looks do names[i] = text("SignInLook" .. i) end
    choice:ClearAll()
    choice:AddOptions(names)
    choice:SetValueWithoutNotify(shown)
    choice:AddListener(function(index)
        Device.SetIntByLua(Scope, Chosen, index)
        self.isChosen, self.isKnown = true, false
    end)
end

function SignIn:Name()
    local name = self.ui.input_name.text:match("^%s*(.-)%s*$")
    return name ~= "" and name or lastName()
end

-- Who has been here looks as he did, everybody else as the last choice.
function SignIn:RecallLook()
    local character = lookOf(self:Name())
    if character == self.character then return end
    self.character = character
    local look = Device.GetIntByLua(Scope, character, -1)
    self.isKnown = look >= 0
    self.ui.choice_look:SetValueWithoutNotify(self.isKnown and look or Device.GetIntByLua(Scope, Chosen, 0))
end

function SignIn:Enter()
    local ui = self.ui
    if not ui.btn_enter.Interactable then return end
    local name = self:Name()
    if name == "" then
        ui.input_name:Select()
        return self:Text(ui.lab_state, "SignInNoName")
    end
    self:Text(ui.lab_state, "SignInConnecting")
    ui.btn_enter.Interactable = false
    local look = looks[ui.choice_look.Value + 1]
    local isIn, answer, outfit = Session.Start(name, look[1], look[2], self.isChosen and not self.isKnown)
    if isIn then
        Device.SetStringByLua(Scope, Last .. account, name)
        for i, known in ipairs(looks) do
            if known[1] == answer and known[2] == outfit then Device.SetIntByLua(Scope, lookOf(name), i - 1) end
        end
        Z.Events.Send("ON_SHOW_MAINUI")
    else
        ui.btn_enter.Interactable = true
        self:Text(ui.lab_state, answer or "SignInFailed")
    end
end

return SignIn
