-- Who jumps again right after a landing leaps, farther each time. A prompt tells when.
local Prompts = require("ui.prompts")
local Player = Orvex.ZInput.PlayerInputController.Instance
local JUMP, FIRST, LAST, LEAPS, NO_SKILL, SECONDS = 3, 4, 6, 3, 0, 0.6
local PROMPT = "leap"
local Leaps = {}

-- The one that is open.
local offer

local function close()
    if not offer then return end
    offer = nil
    Prompts.Withdraw(PROMPT)
end

function Leaps.Init()
    Z.Events.Add("CreateQteUIUnit", function(_, id)
        if id < FIRST or id > LAST then return end
        close()
        local new = {}
        offer = new
        -- On slow machines the prompt takes a while to appear, and its time begins only then.
        local function appear()
            WaitForSeconds(SECONDS)
            if offer == new then close() end
        end
        Prompts.Ask({ id = PROMPT, deed = "leap", key = JUMP, x = 0.5, y = 0.2, seen = function() StartCoroutine(appear) end })
    end, Leaps)
    -- Comes with each press of the key, before the jump.
    Z.Events.Add("OnQteTrigger", function(_, id)
        if not offer then return end
        close()
        Player:QteSkillUsedEvent(id, NO_SKILL)
    end, Leaps)
    Z.Events.Add("CloseQteByFunctionId", function(_, kind)
        if kind == LEAPS then close() end
    end, Leaps)
    -- Those who left the scene at the landing have never seen the prompt.
    Z.Events.Add("OnEnterScene", close, Leaps)
end

return Leaps
