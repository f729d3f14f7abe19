-- Buttons for what can be done here, and a bar while the player works at something.
local KeyHint = require("ui.key_hint")
local Tables = require("utility.table_manager")
local Play = require("play.deeds")
local INTERACT = 23
local ROW, GAP = 62, 8
-- The rows pile up from here: above the buttons for skills, and as far as possible below the names over heads.
local BOTTOM = -205
local Deeds = class("Deeds", require("ui.view"))

-- What the host is called, where its kind has names.
local function nameOf(button)
    if button.host then return button.host end
    local rows, name = Play.KindOf(button.uuid)
    local row = rows and rows:GetRow(Play.RowOf(button.uuid))
    return row and row[name] or ""
end

function Deeds:OnOpen()
    local hints = {}
    self.buttons = self:Cells(self.ui.list_buttons, function(cell)
        cell.btn_deed:AddListener(function() Play.Press(cell.place) end)
        hints[cell] = INTERACT
        KeyHint.Show(cell, INTERACT)
    end, function(cell, button, place)
        local row, isChosen = Tables.InteractBtnTableMgr:GetRow(button.btnId), place == Play.chosen
        local deed, host = Play.AnswerOf(button) or row and row.Name or "", nameOf(button)
        cell.place = place
        -- Most rows stay as they are when somebody comes or goes.
        if cell.deed ~= deed then cell.deed, cell.lab_deed.text = deed, deed end
        if cell.host ~= host then cell.host, cell.lab_host.text = host, host end
        if cell.isChosen ~= isChosen then
            cell.isChosen = isChosen
            cell.img_row:SetImage(isChosen and "ui/parts/row_chosen" or "ui/parts/row")
        end
        -- While a screen has the pointer, the key is for that.
        cell.comp_key.Scenode:SetActive(isChosen and not Z.UIMgr.hasPointer)
    end)
    KeyHint.Follow(self, hints)
    self.ui.comp_work.Scenode:SetActive(false)
    self:On("LanguageChange", self.OnShow)
    self:On("POINTER_TAKEN", self.OnShow)
end

function Deeds:OnShow()
    local ui, buttons, work = self.ui, Play.buttons, Play.work
    ui.list_buttons.Scenode:SetActive(#buttons > 0)
    if #buttons > 0 then
        if #buttons ~= self.count then
            self.count = #buttons
            local place, height = ui.list_buttons.Scenode.Transform, #buttons * (ROW + GAP)
            place.SizeDelta, place.AnchoredPosition = { x = 380, y = height }, { x = 400, y = BOTTOM + height / 2 }
        end
        self.buttons:Show(buttons)
    end
    if work == self.work then return end
    self.work = work
    ui.comp_work.Scenode:SetActive(work ~= nil)
    if work then ui.bar_work:Play(0, 1, work.duration, nil, 0) end
end

return Deeds
