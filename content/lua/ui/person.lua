-- Who the player clicked on: a small card beside that person, which leads to a closer look. A click on nobody takes it away.
local Attributes, Transform, Entities = require("play.attributes"), ZTransformUtility, Orvex.ZGame.ZEntityMgr.Instance
local ASIDE, ABOVE, HIGHEST = 240, 100, 420
local Person = class("Person", require("ui.view"))

function Person.Init()
    Z.Events.Add("ON_IDCARD_INFO", function(_, uuids)
        -- A click among furniture is not meant for who runs past.
        if Z.UIMgr:IsActive("home_editor") then uuids = nil end
        for i = 0, uuids and uuids.Count - 1 or -1 do
            if uuids[i] ~= Entities.PlayerUuid then return Z.UIMgr:Open("person", uuids[i]) end
        end
        Z.UIMgr:Close("person")
    end, Person)
end

function Person:OnOpen()
    self.ui.btn_look:AddListener(function()
        self:Close()
        if Entities:GetEntity(self.argument) then Z.UIMgr:Switch("figure", self.argument) end
    end)
end

function Person:OnShow(uuid)
    local ui, person = self.ui, Entities:GetEntity(uuid)
    if not person then return self:Close() end
    ui.lab_name.text = Attributes.Of(person, Attributes.NAME)
    self:Text(ui.lab_level, "NewLevel", Attributes.Of(person, Attributes.LEVEL))
    local feet = Transform.WorldToScreenPoint(person:GetLocalAttrVirtualPos(), false, nil)
    local _, at = Transform.ScreenPointToLocalPointInRectangle(self.node.Transform, feet, nil)
    ui.img_card.RectTransform.AnchoredPosition = { x = at.x + (at.x < 0 and ASIDE or -ASIDE), y = math.max(-HIGHEST, math.min(HIGHEST, at.y + ABOVE)) }
end

return Person
