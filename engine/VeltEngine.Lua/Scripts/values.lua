-- Vector2, Vector3, Vector4, Quaternion and Color: plain tables with the arithmetic that C# has.
local binding = ...

-- Each function is written for one field "@" and repeated for all of the kind.
local function define(name, fields)
    local kind, meta = {}, binding[name]
    meta.__index = kind
    _G[name] = kind

    local function each(part, separator)
        local parts = {}
        for field in fields:gmatch(".") do parts[#parts + 1] = part:gsub("@", field) end
        return table.concat(parts, separator)
    end

    local function compile(parameters, result)
        return load("local meta = ... return function(" .. parameters .. ") return " .. result .. " end", "=values")(meta)
    end

    local function combine(parameters, part)
        return compile(parameters, "setmetatable({ " .. each("@ = " .. part, ", ") .. " }, meta)")
    end

    kind.New = combine(each("@", ", "), "@ or 0")
    kind.Lerp = combine("a, b, t", "a.@ + (b.@ - a.@) * t")
    kind.Dot = compile("a, b", each("a.@ * b.@", " + "))
    meta.__add = combine("a, b", "a.@ + b.@")
    meta.__sub = combine("a, b", "a.@ - b.@")
    meta.__unm = combine("a", "-a.@")
    meta.__div = combine("a, b", "a.@ / b")
    meta.__eq = compile("a, b", each("a.@ == b.@", " and "))
    meta.__tostring = compile("a", [["(" .. ]] .. each("a.@", [[ .. ", " .. ]]) .. [[ .. ")"]])
    local scale = combine("a, b", "a.@ * b")
    function meta.__mul(a, b)
        if type(a) == "number" then return scale(b, a) end
        return scale(a, b)
    end
    function kind.Length(a) return kind.Dot(a, a) ^ 0.5 end
    function kind.Distance(a, b) return kind.Length(a - b) end
    function kind.Normalized(a)
        local length = kind.Length(a)
        return length > 0 and a / length or a
    end
    return kind, meta
end

define("Vector2", "xy")
define("Vector4", "xyzw")
define("Color", "rgba")

local Vector3 = define("Vector3", "xyz")
function Vector3.Cross(a, b)
    return Vector3.New(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x)
end

local Quaternion, rotation = define("Quaternion", "xyzw")
function Quaternion.Euler(degrees)
    local x, y, z = math.rad(degrees.x) / 2, math.rad(degrees.y) / 2, math.rad(degrees.z) / 2
    local sx, cx, sy, cy, sz, cz = math.sin(x), math.cos(x), math.sin(y), math.cos(y), math.sin(z), math.cos(z)
    return Quaternion.New(cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz, cy * cx * cz + sy * sx * sz)
end
-- A rotation times another one, or times the vector it turns.
function rotation.__mul(a, b)
    if b.w then
        return Quaternion.New(
            a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
            a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x,
            a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z)
    end
    local axis = Vector3.New(a.x, a.y, a.z)
    local side = Vector3.Cross(axis, b) * 2
    return b + side * a.w + Vector3.Cross(axis, side)
end
