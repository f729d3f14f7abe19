-- Near the edge of the picture: where the locked enemy is, and who begins to notice the player.
return class("Pointers", require("ui.view"))
