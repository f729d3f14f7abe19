-- A small panel for developers.
return class("Helper", require("ui.view"))
