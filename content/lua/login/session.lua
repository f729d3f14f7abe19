-- The player's way into the world and, when the connection is lost, back: publisher, Gateway, character, world.
local Service = require("net.service")
local await = require("utility.await")
local Ctrl, GATEWAY, WORLD = Quilmet.ZRpc.ZRpcCtrl, 0, 1
local LOCAL_SERVER = "127.0.0.1:20100"
local TIMEOUT_MS, BUFFER, RETRY_SECONDS, TERMS_DECLINED = 3000, 65536, 1, -402

local Session = {}
local worldLogin = Service.New("WorldLogin", 78136600, { SignIn = 1, EnterWorld = 2 })
-- What the server is asked for; a table of its own for each visit.
local character, isIn, isRefused

-- The publisher may show screens of its own.
local function signInWithPublisher()
    local result = await(function(done)
        local function onResult(_, result) done(result) end
        Z.Events.Add("ON_LOGIN", onResult, Session)
        Z.Events.Add("ON_AUTO_LOGIN", onResult, Session)
        Orvex.SDK.ZLogin.Login(0, false)
    end)
    Z.Events.RemoveAll(Session)
    if result.ErrorCode == 0 then return result end
    return nil, result.ErrorCode == TERMS_DECLINED and "SignInTerms" or nil
end

function Session.Server()
    local given = Orvex.Core.Wrap.GameContext.ServerAddr
    return given ~= "" and given or LOCAL_SERVER
end

local function connect()
    local server = Session.Server()
    Orvex.Core.Wrap.GameContext.ServerAddr = server
    local host, port = server:match("^(.+):(%d+)$")
    return await(function(done)
        Ctrl.LuaConnect(GATEWAY, host, tonumber(port), BUFFER, BUFFER, TIMEOUT_MS, Session.OnLost, done,
            function() done(false) end)
    end)
end

-- The server knows whose account it is.
local function signIn()
    local asked = character
    local reply = worldLogin:Call("SignIn", "Zlogin.SignInRequest", asked, "Zlogin.SignInReply")
    isRefused = reply and reply.IsRefused
    if not reply or isRefused then return false end
    asked.Gender, asked.Outfit, asked.IsLookChosen = reply.Gender, reply.Outfit, false
    return true
end

-- After the last call the server tells where the world is, and the client goes there by itself.
local function enter()
    isRefused = false
    isIn = connect()
        and signIn()
        and worldLogin:Call("EnterWorld", "Zlogin.EnterWorldRequest", {}, "Zservice.ResultCode")
        -- The answer may be the last that came through.
        and Ctrl.Instance:IsConnected(GATEWAY)
    return isIn
end

-- In a coroutine. True with the gender and outfit that the character has, or false when the player has to try again, with the
-- reason if there is one to tell. One who is known changes only if the player has just chosen the look.
function Session.Start(name, gender, outfit, isChosen)
    local account, refusal = signInWithPublisher()
    if not account then return false, refusal end
    character = { Account = account.OpenID, Token = account.Token, CharName = name, Gender = gender, Outfit = outfit,
        IsLookChosen = isChosen }
    Orvex.Utility.LocalUserDataManager.InitAccountLocalUserData(account.OpenID)
    Orvex.LuaAsyncBridge.Login()
    if enter() then return true, character.Gender, character.Outfit end
    Session.Leave()
    if isRefused then
        Orvex.SDK.ZLogin.Logout()
        return false, "SignInRefused"
    end
end

function Session.IsIn() return isIn and Ctrl.Instance:IsConnected(GATEWAY) end

function Session.OnLost()
    -- A try that failed is lost too.
    if not isIn then return end
    isIn = false
    Z.UIMgr:Open("reconnect")
    local visit = character
    StartCoroutine(function()
        while character == visit and not enter() and not isRefused do WaitForSeconds(RETRY_SECONDS) end
        if character ~= visit then return end
        Z.UIMgr:Close("reconnect")
        if isRefused then
            Orvex.SDK.ZLogin.Logout()
            Session.SignOut("SignInRefused")
        end
    end)
end

function Session.Leave()
    character, isIn = nil, false
    -- First those who wait for an answer: they let it go.
    Orvex.LuaAsyncBridge.Logout()
    Z.Events.Send("ON_LOGOUT", 0, "")
    Ctrl.Disconnect(WORLD, true)
    Ctrl.Disconnect(GATEWAY, true)
    Z.ContainerMgr.Clear()
end

-- Back to where the player signs in.
function Session.SignOut(message)
    Z.UIMgr:CloseAll()
    Session.Leave()
    Z.UIMgr:Open("sign_in", message)
end

return Session
