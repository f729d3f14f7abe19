-- What is said nearby. So far the server carries no words, so that only an echo answers. "/wave" is no word but lets the character wave.
local Emotes = require("utility.table_manager").EmoteTableMgr
local Actions = Orvex.ZAnim.ZAnimActionPlayMgr.Instance
local Lang = Orvex.Module.StringPoolManager.Lang
local ECHO_DELAY = 1
local Chat = class("Chat")

-- They outlast the view.
local lines

local function emotes()
    local names = {}
    for _, emote in pairs(Emotes:GetDatas()) do table.insert(names, "/" .. emote.Name) end
    table.sort(names)
    return Lang("ChatEmotes") .. " " .. table.concat(names, " ")
end

function Chat:OnOpen()
    lines = lines or { { kind = "note", text = Lang("ChatAlone") }, { kind = "note", text = emotes() } }
    self.cells = {}
    local function send() self:Send() end
    self.ui.btn_close:AddListener(function() Z.UIMgr:Close("chat") end)
    self.ui.btn_send:AddListener(send)
    self.ui.input_text:AddSubmitListener(send)
    self.ui.list_lines:InitListView(#lines, function(list, index) return self:Fill(list:NewListViewItem(lines[index + 1].kind), lines[index + 1]) end)
    self:ShowEnd()
    self.ui.input_text:Select()
end

function Chat:OnClose()
    self.ui.list_lines:UnInitListView()
    self.isClosed = true
end

function Chat:Send()
    local text = self.ui.input_text.text:match("^%s*(.-)%s*$")
    self.ui.input_text.text = ""
    self.ui.input_text:Select()
    if text == "" or self:Act(text:match("^/(.+)$")) then return end
    self:Add({ kind = "own", text = text })
    StartCoroutine(function()
        WaitForSeconds(ECHO_DELAY)
        self:Add({ kind = "other", name = Lang("ChatEcho"), text = text:match("%S+$") .. "..." })
    end)
end

function Chat:Act(name)
    for id, emote in pairs(Emotes:GetDatas()) do
        if emote.Name == name then
            Actions:PlayAction(id, true)
            return true
        end
    end
end

function Chat:Add(line)
    table.insert(lines, line)
    if self.isClosed then return end
    self.ui.list_lines:SetListItemCount(#lines, false)
    self:ShowEnd()
end

function Chat:ShowEnd() self.ui.list_lines:MovePanelToItemIndex(#lines - 1, 0) end

function Chat:Fill(row, line)
    local cell = self.cells[row] or UIBinderToLua(row.Scenode)
    self.cells[row] = cell
    cell.lab_text.text = line.text
    if cell.lab_name then cell.lab_name.text = line.name end
    return row
end

return Chat
