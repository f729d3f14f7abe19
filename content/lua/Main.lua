-- The client calls these when its scripts are loaded, and after every scene that was loaded.

function Main()
end

function OnLevelWasLoaded(buildIndex)
end
