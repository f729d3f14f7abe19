-- A copy of a message that the server keeps up to date: it sends the whole message once and then only what changed in it.
-- Names have a small first letter here; the entries of a map lie in its __data__.
local pb = require("net.messages")
local Blob = Orvex.Module.ZBlobReaderLuaApi

local BEGIN, END, RESET, SAME = -2, -3, -1, -4
local VALUE_TYPE = 50001
local READERS = {
    Int32 = Blob.ReadInt32, Enum = Blob.ReadInt32, UInt32 = Blob.ReadUInt32, Int64 = Blob.ReadInt64, UInt64 = Blob.ReadUInt64,
    Float = Blob.ReadSingle, Double = Blob.ReadDouble, Bool = Blob.ReadBoolean, String = Blob.ReadString,
}

local types = {}

local function typeOf(name)
    if not types[name] then
        local fields = pb.fields(name)
        for _, field in pairs(fields) do
            field.source, field.name = field.name, field.name:sub(1, 1):lower() .. field.name:sub(2)
        end
        -- A value is always sent whole.
        types[name] = { fields = fields, isValue = pb.option(name, VALUE_TYPE) }
    end
    return types[name]
end

-- The whole message ------------------------------------------------------------------------------------------------------

local copy

local function copyField(field, value)
    if field.kind == "Map" then
        local entries = {}
        for key, item in pairs(value) do entries[key] = copyField(field.value, item) end
        return { __data__ = entries }
    end
    if field.kind ~= "Message" or value == nil then return value end
    if not field.many then return copy(field.type, value) end
    local list = {}
    for i, item in ipairs(value) do list[i] = copy(field.type, item) end
    return list
end

function copy(type, message)
    local result = {}
    for _, field in pairs(typeOf(type).fields) do result[field.name] = copyField(field, message[field.source]) end
    return result
end

local function new(type) return copy(type, pb.decode(type, "")) end

-- What changed -----------------------------------------------------------------------------------------------------------

local buffer, size, offset

local function read(kind)
    local value
    value, offset = READERS[kind](buffer, offset, size)
    return value
end

local merge

local function readValue(field, old)
    if field.kind ~= "Message" then return read(field.kind) end
    if old == nil or typeOf(field.type).isValue then old = new(field.type) end
    return merge(field.type, old)
end

local function mergeMap(field, entries)
    local added, removed, updated = read("Int32"), 0, 0
    if added == SAME then return end
    if added == RESET then
        added = read("Int32")
        for key in pairs(entries) do entries[key] = nil end
    else
        removed, updated = read("Int32"), read("Int32")
    end
    for _ = 1, added do
        local key = read(field.key.kind)
        entries[key] = readValue(field.value)
    end
    for _ = 1, removed do entries[read(field.key.kind)] = nil end
    for _ = 1, updated do
        local key = read(field.key.kind)
        entries[key] = readValue(field.value, entries[key])
    end
end

function merge(type, message)
    assert(read("Int32") == BEGIN, "no object begins here")
    local length = read("Int32")
    if length == END then return message end
    local start, fields = offset, typeOf(type).fields
    local number = read("Int32")
    while number > 0 do
        local field = fields[number]
        if not field then
            -- Never back: the same members would come again without end.
            assert(start + length >= offset, "an object is longer than it says")
            offset = start + length
        elseif field.kind == "Map" then
            mergeMap(field, message[field.name].__data__)
        elseif field.many then
            local list = {}
            for i = 1, read("Int32") do list[i] = readValue(field) end
            message[field.name] = list
        else
            message[field.name] = readValue(field, message[field.name])
        end
        number = read("Int32")
    end
    assert(number == END, "no object ends here")
    return message
end

return {
    Copy = copy,
    Merge = function(type, message, address, length)
        buffer, size, offset = address, length, 0
        merge(type, message)
    end,
}
