-- The settings, for developers at any time.
return require("ui.settings")
