-- Hides how the player comes to another place of the scene.
return class("Shade", require("ui.view"))
