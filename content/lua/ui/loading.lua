-- A picture with a bar, which follows the client by itself. The world behind it is drawn only once the player is there.
local Loading = class("Loading")

local function hideWorld(isHidden)
    Orvex.ZGame.CameraManager.Instance:RefreshCameraCullingMask(isHidden, false)
end

function Loading:OnOpen()
    hideWorld(true)
    Z.Events.Add("OnEnterScene", function() hideWorld(false) end, self)
end

function Loading:OnClose() hideWorld(false) end

return Loading
