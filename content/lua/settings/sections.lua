-- What the settings screen shows, from top to bottom. A section has a title and rows, named by the keys of their texts:
--   { name = "SettingsMusic", range = { 0, 100 }, get = function() ... end, set = function(value) ... end }   a slider
--   { name = "...", choices = function() -- Each section is a module of its own.
return { "settings.language", "settings.sound", "settings.picture" }
