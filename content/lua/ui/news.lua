-- What the publisher has to tell.
local News = class("News", require("ui.view"))

function News:OnOpen()
    self.ui.btn_close:AddListener(function() self:Close() end)
    self.rows = self:Cells(self.ui.list_news, nil, function(cell, notice)
        cell.lab_title.text, cell.lab_text.text = notice.title, notice.text
    end)
    self:On("LanguageChange", self.Load)
    self:Load()
end

function News:Load()
    local request = Orvex.SDK.ZNotice.LoadNotice(function(code, _, _, notices)
        if not self.isClosed then self:Fill(code, notices) end
    end)
    if not request then self:Fill(0) end
end

function News:Fill(code, notices)
    local rows = {}
    for i = 0, notices and notices.Length - 1 or -1 do table.insert(rows, { title = notices[i].Title, text = notices[i].Content }) end
    self.rows:Show(rows, true)
    self:Text(self.ui.lab_state, code ~= 0 and "NewsClosed" or #rows == 0 and "NewsNone" or nil)
end

return News
