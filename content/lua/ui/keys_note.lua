-- A note with the most important keys, which goes away by itself.
local Keys = require("play.keys")
local Lang = Orvex.Module.StringPoolManager.Lang
local SECONDS, COUNT = 30, 7

local KeysNote = class("KeysNote")

function KeysNote:OnOpen()
    local names, deeds = {}, {}
    for i = 1, COUNT do
        local action = Keys.Actions[i]
        table.insert(names, Keys.Names(action))
        table.insert(deeds, Lang(action.onPad or action.names[1]))
    end
    self.ui.lab_keys.text, self.ui.lab_deeds.text = table.concat(names, "\n"), table.concat(deeds, "\n")
    StartCoroutine(function()
        WaitForSeconds(SECONDS)
        Z.UIMgr:Close("keys_note")
    end)
end

return KeysNote
