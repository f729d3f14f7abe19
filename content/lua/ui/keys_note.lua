-- A note with the most important keys, which goes away by itself.
local Keys = require("play.keys")
local text = require("utility.text")
local SECONDS, COUNT = 30, 8
local KeysNote = class("KeysNote", require("ui.view"))

-- No key turns the view.
local function list(view, say)
    return function()
        local lines = { say(Keys.Actions[1]), text(view) }
        for i = 2, COUNT do table.insert(lines, say(Keys.Actions[i])) end
        return table.concat(lines, "\n")
    end
end

function KeysNote:OnOpen()
    self:Text(self.ui.lab_keys, list("KeysMouse", Keys.Names))
    self:Text(self.ui.lab_deeds, list("KeysView", function(action) return text(action.onPad or action.names[1]) end))
    self:After(SECONDS, self.Close)
end

return KeysNote
