-- Who the player clicked on: a small card beside the pointer that leads to a closer look. A click on nobody takes it away.
local Attributes, Transform = require("play.attributes"), ZTransformUtility
local Entities, Touches = Orvex.ZGame.ZEntityMgr.Instance, Orvex.ZInput.ZTouchManager.Instance
local ASIDE, HIGHEST = 200, 420
local Person = class("Person", require("ui.view"))

function Person.Init()
    Z.Events.Add("ON_IDCARD_INFO", function(_, uuids)
        for i = 0, uuids and uuids.Count - 1 or -1 do
            if uuids[i] ~= Entities.PlayerUuid then return Z.UIMgr:Open("person", { uuid = uuids[i], at = Touches:GetTouch(0).Position }) end
        end
        Z.UIMgr:Close("person")
    end, Person)
end

function Person:OnOpen()
    self.ui.btn_look:AddListener(function()
        self:Close()
        if Entities:GetEntity(self.argument.uuid) then Z.UIMgr:Open("figure", self.argument.uuid) end
    end)
end

function Person:OnShow(who)
    local ui, person = self.ui, Entities:GetEntity(who.uuid)
    if not person then return self:Close() end
    ui.lab_name.text = Attributes.Of(person, Attributes.NAME)
    self:Text(ui.lab_level, "NewLevel", Attributes.Of(person, Attributes.LEVEL))
    local _, at = Transform.ScreenPointToLocalPointInRectangle(self.node.Transform, who.at, nil)
    ui.img_card.RectTransform.AnchoredPosition = { x = at.x + (at.x < 0 and ASIDE or -ASIDE), y = math.max(-HIGHEST, math.min(HIGHEST, at.y)) }
end

return Person
