-- Who can't jump any more floats: the key for jumps begins it.
local Input, Player = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.PlayerInputController.Instance
local JumpKey, JustPressed = 3, Orvex.ZInput.EInputActionEventType.ButtonJustPressed
local Entered, Jump, Fall, MostJumps = 16, 3, 14, 5

local Flight = { state = 0, jumps = 0, hasJumped = false }

-- The client tells of each state that the character enters, and jumps before the key reaches this script.
function Flight:OnLevelEvent(event, state)
    if event ~= Entered then return end
    self.state = state
    self.hasJumped = state == Jump
    self.jumps = state == Jump and self.jumps + 1 or state == Fall and self.jumps or 0
end

local function onJumpKey()
    local isInAir = Flight.state == Fall or Flight.state == Jump and Flight.jumps >= MostJumps
    if isInAir and not Flight.hasJumped then Player:Flow() end
    Flight.hasJumped = false
end

function Flight.Init()
    Z.Events.Add("level_event", Flight.OnLevelEvent, Flight)
    Input:AddInputEventDelegate(onJumpKey, JustPressed, JumpKey)
end

return Flight
