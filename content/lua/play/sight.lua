-- Turns the camera of whoever walks the land, by the numbers of its templates.
local Cameras = Orvex.ZGame.CameraManager.Instance
local WALKING, KEEP, TURN, FOLLOW = 0, 13, 14, 15
local Sight = {}

-- Keeps a locked enemy beside the player.
function Sight.Keep(isOn) Cameras:SwitchCameraTemplate(isOn and 1 or 0, KEEP, WALKING) end

-- Comes round behind a player who runs by himself.
function Sight.Follow(isOn) Cameras:SwitchCameraTemplate(isOn and 1 or 0, FOLLOW, WALKING) end

-- Once to the enemy whom the player means, or to where the character looks.
function Sight.Turn() Cameras:CameraInvoke(WALKING, false, { TURN }) end

return Sight
