-- What the settings screen shows, from top to bottom. Each section is a module of its own with a title and rows; isShown may hide it.
-- A row is named by the key of a text, or by a function that gives one:
--   { name = "SettingsMusic", range = { 0, 100 }, get = ..., set = ... }                          a slider
--   { name = "SettingsQuality", choices = function() return { "a", "b" } end, get = ..., set = ... }   a list to choose from, by places
--   { name = "...", switch = true, get = ..., set = ... }                                         on or off
--   { name = "...", button = function() return "label" end, click = function() ... end }          something to do
return { "settings.language", "settings.sound", "settings.picture", "settings.camera", "settings.heads", "settings.keys", "settings.gamepad" }
