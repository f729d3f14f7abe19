-- The pages of the settings screen, whose template has a tab "page_NAME" for each in this order. A page is the module settings.NAME with its rows;
-- isShown may hide it. A row is named by the key of a text, or by a function that gives one:
--   { name = "SettingsMusic", range = { 0, 100 }, get = ..., set = ... }                          a slider
--   { name = "SettingsQuality", choices = function() return { "a", "b" } end, get = ..., set = ... }   a list to choose from, by places
--   { name = "...", switch = true, get = ..., set = ... }                                         on or off
--   { name = "...", button = function() return "label" end, click = function() ... end }          something to do
--   { title = "SettingsDetails" }                                                                 a heading for those below
-- Rows can have an isShown too.
return { "picture", "sound", "camera", "heads", "keys", "gamepad", "language" }
