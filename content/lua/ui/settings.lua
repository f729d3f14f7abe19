-- The player's settings, on the pages of "settings.sections".
local Sections = require("settings.sections")
local Store = require("settings.store")
local Session = require("login.session")
local text = require("utility.text")
local Input = Orvex.ZInput.ZInputManager.Instance
local Settings = class("Settings", require("ui.view"))

local controls = { "slider", "lab_value", "choice", "switch", "button", "img_row", "lab_name", "lab_heading" }

local function textOf(name) return type(name) == "function" and name() or text(name) end

-- Each kind of row with the parts that it needs.
local kinds = {
    title = { "lab_heading", show = function(cell, row) cell.lab_heading.text = textOf(row.title) end },
    range = { "img_row", "lab_name", "slider", "lab_value", show = function(cell, row)
        local function say(value) cell.lab_value.text = string.format("%d", value) end
        -- A new range may move the value, which the cell's last row would hear.
        cell.slider:RemoveAllListeners()
        cell.slider.MinValue, cell.slider.MaxValue = row.range[1], row.range[2]
        cell.slider.WholeNumbers = true
        cell.slider:SetValueWithoutNotify(row.get())
        say(row.get())
        cell.slider:AddListener(function(value) row.set(value) say(value) end)
    end },
    choices = { "img_row", "lab_name", "choice", show = function(cell, row)
        cell.choice:ClearAll()
        cell.choice:AddOptions(row.choices())
        cell.choice:SetValueWithoutNotify(row.get() - 1)
        cell.choice:AddListener(function(index) row.set(index + 1) end)
    end },
    switch = { "img_row", "lab_name", "switch", show = function(cell, row)
        cell.switch:SetIsOnWithoutCallBack(row.get())
        cell.switch:AddListener(row.set)
    end },
    button = { "img_row", "lab_name", "button", show = function(cell, row)
        local function say() cell.lab_button.text = row.button() end
        say()
        cell.button:AddListener(function() row.click(say) end)
    end },
}

local function show(cell, row)
    for name, kind in pairs(kinds) do
        if row[name] then
            for _, control in ipairs(controls) do cell[control].Scenode:SetActive(false) end
            for _, control in ipairs(kind) do cell[control].Scenode:SetActive(true) end
            if row.name then cell.lab_name.text = textOf(row.name) end
            return kind.show(cell, row)
        end
    end
end

local function isShown(part) return not part.isShown or part.isShown() == true end

-- The page that the player saw last.
local present = 0

function Settings:OnOpen()
    for _, name in ipairs(Sections) do self.ui["page_" .. name].Scenode:SetActive(isShown(require("settings." .. name))) end
    self.ui.btn_close:AddListener(function() self:Close() end)
    self.ui.btn_leave:AddListener(function() Session.SignOut() end)
    self.ui.btn_leave.Scenode:SetActive(Session.IsIn() == true)
    self.ui.btn_report:AddListener(function() require("play.reports").Begin() end)
    self.ui.btn_report.Scenode:SetActive(Session.IsIn() == true)
    self.rows = self:Cells(self.ui.list, nil, show)
    self.ui.tags_page:AddListener(function(page)
        present = page
        Input:StopListening()
        self:Refresh(true)
    end)
    self.ui.tags_page:SetTags(isShown(require("settings." .. Sections[present + 1])) and present or 0)
    self:On("LanguageChange", self.Refresh)
    -- Later, since rows that are shown anew lose the listener that may run now.
    self:On("SETTINGS_CHANGED", function() self:After(0, self.Refresh) end)
end

function Settings:Refresh(fromStart)
    local rows = {}
    for _, row in ipairs(require("settings." .. Sections[present + 1]).rows) do
        if isShown(row) then table.insert(rows, row) end
    end
    self.rows:Show(rows, fromStart)
end

-- It only ends the wait for a new key.
function Settings:OnBack() return require("settings.keys").isWaiting() end

function Settings:OnClose()
    Input:StopListening()
    Store.Save()
end

return Settings
