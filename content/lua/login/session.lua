-- The player's way into the world and, when the connection is lost, back: publisher, Gateway, character, world.
local Service = require("net.service")
local await = require("utility.await")
local Ctrl, GATEWAY = Quilmet.ZRpc.ZRpcCtrl, 0
local TIMEOUT_MS, BUFFER, RETRY_SECONDS = 3000, 65536, 1

local Session = {}
local worldLogin = Service.New("WorldLogin", 78136600, { SignIn = 1, EnterWorld = 2 })
local account, character

local function connect()
    local host, port = Orvex.Core.Wrap.GameContext.Domain:match("^(.+):(%d+)$")
    return await(function(done)
        Ctrl.LuaConnect(GATEWAY, host or "127.0.0.1", tonumber(port or 20100), BUFFER, BUFFER, TIMEOUT_MS, Session.Resume, done,
            function() done(false) end)
    end)
end

-- The server answers the second call with the address of the world, where the client then goes by itself.
local function enter()
    if not connect() then return false end
    local reply = worldLogin:Call("SignIn", "Zlogin.SignInRequest", { Account = account.OpenID, CharName = character }, "Zlogin.SignInReply")
    return reply ~= nil and worldLogin:Call("EnterWorld", "Zlogin.EnterWorldRequest", {}, "Zservice.ResultCode") ~= nil
end

-- In a coroutine. False when the player has to try again.
function Session.Start(name)
    account = await(function(done)
        Z.Events.RemoveAll(Session)
        Z.Events.Add("ON_LOGIN", function(_, result) done(result) end, Session)
        Z.Events.Add("ON_AUTO_LOGIN", function(_, result) done(result) end, Session)
        Orvex.SDK.ZLogin.Login(0, false)
    end)
    Z.Events.RemoveAll(Session)
    if account.ErrorCode ~= 0 then return false end
    character = name
    Orvex.LuaAsyncBridge.Login()
    if enter() then return true end
    Session.Leave()
    return false
end

-- The connection was lost: tries until it is back.
function Session.Resume()
    Z.UIMgr:Open("reconnect")
    StartCoroutine(function()
        while character and not enter() do WaitForSeconds(RETRY_SECONDS) end
        Z.UIMgr:Close("reconnect")
    end)
end

function Session.Leave()
    character = nil
    Ctrl.Disconnect(GATEWAY, true)
    Orvex.LuaAsyncBridge.Logout()
end

return Session
