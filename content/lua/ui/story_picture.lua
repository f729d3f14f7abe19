-- A picture behind a talk: a row of DialoguePicTable.
local Pictures = require("utility.table_manager").DialoguePicTableMgr
local SECONDS = 0.6
local StoryPicture = class("StoryPicture", require("ui.view"))

function StoryPicture:OnShow(picture)
    local row = picture.IsOn and Pictures:GetRow(picture.BackGroundID)
    if row then self.ui.rimg_picture:SetImage(row.PicAddress) end
    self.ui.motween_frame:DoCanvasGroup(row and 1 or 0, picture.NeedFade and SECONDS or 0, false, function()
        if not row and self.argument == picture then self:Close() end
    end)
end

return StoryPicture
