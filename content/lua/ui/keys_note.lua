-- A note with the most important keys, which goes away by itself.
local Keys = require("play.keys")
local Lang = Orvex.Module.StringPoolManager.Lang
local SECONDS = 30

local KeysNote = class("KeysNote")

function KeysNote:OnOpen()
    local names, deeds = {}, {}
    for _, action in ipairs(Keys.Actions) do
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
