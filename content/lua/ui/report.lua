-- Somebody tells of a fault, and draws round it.
local Reports = require("play.reports")
local Report = class("Report", require("ui.view"))

function Report:OnOpen()
    local ui = self.ui
    ui.btn_close:AddListener(function() self:Close() end)
    ui.btn_clean:AddListener(function() ui.paper:Clean() end)
    ui.btn_send:AddListener(function() self:Send() end)
    ui.input_theme.text, ui.input_content.text = "", ""
    ui.paper:InitUI(self.argument)
    self:Text(ui.lab_state)
end

function Report:Send()
    local ui = self.ui
    if self.isSending then return end
    if ui.input_theme.text == "" or ui.input_content.text == "" then return self:Text(ui.lab_state, "ReportMissing") end
    self.isSending = true
    self:Text(ui.lab_state, "ReportSending")
    Reports.Send(ui.input_theme.text, ui.input_content.text, ui.paper.submitText, function(problem)
        if not problem or problem == "" then Reports.Manager:UpdateSendCD() end
        if self.isClosed then return end
        self.isSending = false
        if problem and problem ~= "" then return self:Text(ui.lab_state, "ReportFailed") end
        self:Close()
        Z.UIMgr:Open("tips", { id = 5005 })
    end)
end

function Report:OnClose() self.ui.paper:ClearAll() end

return Report
