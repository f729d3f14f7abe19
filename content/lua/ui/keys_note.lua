-- A note with the most important keys, which goes away by itself.
local Keys = require("play.keys")
local text = require("utility.text")
local SECONDS, COUNT = 30, 8
local WIDTH, WIDTH_ON_PAD, HEIGHT = 500, 590, 368
local KeysNote = class("KeysNote", require("ui.view"))

-- No key turns the view.
local function list(view, viewOnPad, say)
    return function()
        local lines = { say(Keys.Actions[1]), text(Keys.IsOnPad() and viewOnPad or view) }
        for i = 2, COUNT do table.insert(lines, say(Keys.Actions[i])) end
        return table.concat(lines, "\n")
    end
end

function KeysNote:OnOpen()
    self:Text(self.ui.lab_keys, list("KeysMouse", "Pad22", Keys.Names))
    self:Text(self.ui.lab_deeds, list("KeysView", "KeysView", function(action) return text(action.onPad or action.names[1]) end))
    self:On("ON_DEVICE_TYPE_CHANGE", self.Fit)
    self:On("SETTINGS_CHANGED", self.RefreshTexts)
    self:Fit()
    self:After(SECONDS, self.Close)
end

-- Buttons have longer names than keys.
function KeysNote:Fit()
    self.ui.comp_box.Scenode.Transform.SizeDelta = { x = Keys.IsOnPad() and WIDTH_ON_PAD or WIDTH, y = HEIGHT }
    self:RefreshTexts()
end

return KeysNote
