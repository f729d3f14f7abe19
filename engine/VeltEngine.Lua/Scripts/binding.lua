-- What the C# side needs of the script side. Runs before anything is registered.
local findMember, loadModule = ...
local error, type, next, rawset, tostring = error, type, next, rawset, tostring
local getinfo, traceback = debug.getinfo, debug.traceback
local trace = {}

-- Errors of C# functions are raised by closing this value; they name the line of the script that made the call.
local failing = {}
function failing.__close(raised)
    local level, where = 2, ""
    while true do
        local info = getinfo(level, "Sl")
        if not info then break end
        if info.currentline > 0 and info.source:sub(1, 1) == "@" then
            where = info.short_src .. ":" .. info.currentline .. ": "
            break
        end
        level = level + 1
    end
    error(where .. raised[1], 0)
end

local function handler(message)
    trace[1] = traceback(nil, 2)
    return tostring(message)
end

package.searchers = { package.searchers[1], loadModule }

-- Fills the table of a class and makes the metatable of its objects. Each member is asked from C# at its first use:
-- a "method" is kept and handed out, an "accessor" is called at each access.
local function members(number, name, class)
    local methods, getters, setters = {}, {}, {}
    local staticGetters, staticSetters = {}, {}

    local function missing(key, level)
        error(("%s has no member '%s'"):format(name, tostring(key)), level + 1)
    end

    local function index(object, key)
        local method = methods[key]
        if method then return method end
        local getter = getters[key]
        if getter then return getter(object) end
        if type(key) == "number" then return index(object, "get_Item")(object, key) end

        local kind, member = findMember(number, "Read", key)
        if kind == "method" then
            methods[key] = member
            return member
        end
        if kind ~= "accessor" then missing(key, 2) end
        getters[key] = member
        return member(object)
    end

    local function newindex(object, key, value)
        local setter = setters[key]
        if not setter then
            if type(key) == "number" then return index(object, "set_Item")(object, key, value) end
            local kind
            kind, setter = findMember(number, "Write", key)
            if not kind then missing(key, 2) end
            setters[key] = setter
        end
        setter(object, value)
    end

    setmetatable(class, {
        __index = function(_, key)
            local getter = staticGetters[key]
            if getter then return getter() end
            local kind, member = findMember(number, "ReadStatic", key)
            if not kind then missing(key, 2) end
            if kind == "accessor" then
                staticGetters[key] = member
                return member()
            end
            rawset(class, key, member)
            return member
        end,
        __newindex = function(_, key, value)
            local setter = staticSetters[key]
            if not setter then
                local kind
                kind, setter = findMember(number, "WriteStatic", key)
                if not kind then missing(key, 2) end
                staticSetters[key] = setter
            end
            setter(value)
        end,
    })
    return { __index = index, __newindex = newindex, __name = name }
end

return {
    handler = handler,
    trace = trace,
    failing = failing,
    members = members,
    require = require,
    get = function(table, key) return table[key] end,
    set = function(table, key, value) table[key] = value end,
    length = function(table) return #table end,
    keys = function(table)
        local keys = {}
        for key in next, table do keys[#keys + 1] = key end
        return keys
    end,
    find = function(path)
        local value = _G
        for name in path:gmatch("[^.]+") do
            if value == nil then return nil end
            value = value[name]
        end
        return value
    end,
}
