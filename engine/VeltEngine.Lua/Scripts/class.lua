-- local Panel = class("Panel", Base)
-- function Panel:Init(title) ... end        -- called by Panel.New(title)
function class(name, base)
    local new = { Name = name, Base = base }
    new.__index = new
    function new.New(...)
        local object = setmetatable({}, new)
        if object.Init then object:Init(...) end
        return object
    end
    return setmetatable(new, { __index = base })
end
