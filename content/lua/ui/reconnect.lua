-- Covers the screen while the connection is lost.
return class("Reconnect", { OnOpen = function() end })
