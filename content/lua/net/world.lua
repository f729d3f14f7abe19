-- What scripts ask of the world itself. A service exists once.
return require("net.service").New("World", 103198054, { ChangeCharFunctionState = 1, FishingExit = 0x42001, CommunityGetHomeLandBaseInfo = 0x3b003 })
