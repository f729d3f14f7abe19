-- Configuration tables for scripts: require("utility.table_manager").ItemTableMgr:GetRow(id).Name
-- A column is read from the system when a script first asks for it, and then stays in the row.

local Bridge = Halvor.CSTableBridge
local managers = {}

local Manager = {}
Manager.__index = Manager

local function newRow(manager, handle)
    return setmetatable({ __rowptr = handle }, manager.rowMeta)
end

-- Nil when the table has no such row.
function Manager:GetRow(key)
    local row = self.rows[key]
    if row == nil then
        local handle = Bridge.GetRowLong(self.table, key)
        if handle == nil then return nil end
        row = newRow(self, handle)
        self.rows[key] = row
    end
    return row
end

-- All rows by their keys.
function Manager:GetDatas()
    for key, handle in pairs(Bridge.GetDatas(self.table)) do
        if self.rows[key] == nil then self.rows[key] = newRow(self, handle) end
    end
    return self.rows
end

function managers.reg_manager(table, name, fields)
    managers[name] = setmetatable({
        table = table,
        rows = {},
        rowMeta = {
            __index = function(row, field)
                local order = fields[field]
                if order == nil then return nil end
                Bridge.FillRow(row, order)
                return rawget(row, field)
            end,
        },
    }, Manager)
end

-- Texts changed: rows are read anew.
function managers.ClearCache(name)
    if managers[name] then managers[name].rows = {} end
end

return managers
