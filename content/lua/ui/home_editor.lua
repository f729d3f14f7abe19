-- Furnishes the home. What is chosen can be dragged in the world. Whoever turns to something else keeps what he has done; "undo" takes it back.
local Homes = require("play.homes")
local text = require("utility.text")
local Rows = require("utility.table_manager").HousingItemsMgr
-- Where a piece may stand: anywhere, in rooms, in the garden.
local ANYWHERE, INSIDE, OUTSIDE, ROOMS = 0, 1, 2, 105
local STEP, QUARTER, HALF, IN_THE_WAY = 15, 90, 180, 10505
-- Seconds from a click to when the camera follows. A quick second one, or a drag, finds all where it was.
local REST = 0.5
-- The other buttons of the mouse have smaller numbers, fingers larger ones.
local LEFT_BUTTON = -1
-- How much wider the frame's picture is than its line.
local GLOW = 20
local Cameras, Transform, Fingers = Orvex.ZGame.CameraManager.Instance, ZTransformUtility, Orvex.ZInput.ZTouchManager.Instance
local Editor = class("HomeEditor", require("ui.view"))

-- "GardenBench" has the picture "garden_bench".
local function pictureOf(row) return "ui/furniture/" .. row.Name:gsub("(%l)(%u)", "%1_%2"):lower() end

function Editor:OnOpen()
    local ui = self.ui
    self.service, self.chosen = Homes.Service(), {}
    self.service:SetAdsorbSurfaceType(Orvex.ZGame.Home.EAdsorbSurfaceType.Enable)
    self.pieces = self:Cells(ui.grid_pieces, function(cell)
        cell.btn_piece:AddListener(function() if cell.item then self:Place(cell.item) end end)
    end, function(cell, row)
        if not row then return end
        cell.img_piece:SetImage(pictureOf(row))
        cell.lab_piece.text = text(row.Name)
    end)
    ui.btn_left:AddListener(function() self:Turn(-STEP) end)
    ui.btn_right:AddListener(function() self:Turn(STEP) end)
    ui.btn_copy:AddListener(function() self:Copy() end)
    ui.btn_remove:AddListener(function() self:Remove() end)
    ui.btn_undo:AddListener(function() self:Undo() end)
    ui.btn_save:AddListener(function() self:Save() end)
    ui.btn_box:AddListener(function() self:Box(not self.isBoxOn and self:Save()) end)
    ui.btn_done:AddListener(function() self:Done() end)
    ui.trig_box.onBeginDrag:AddListener(function(_, pointer)
        if pointer.PointerId >= LEFT_BUTTON then self:ShowFrame(pointer) end
    end)
    for event, action in pairs({ onDrag = self.StretchFrame, onEndDrag = self.EndFrame }) do
        ui.trig_box[event]:AddListener(function(_, pointer)
            if pointer.PointerId == self.finger then action(self, pointer) end
        end)
    end
    self:On("HomeEntitySelectingSingle", self.Pick)
    self:On("HomeEntitySelecting", self.OnSelected)
    self:On("HomeEntityCreated", self.OnCreated)
    self:On("HomeEntityDestroyed", self.OnDestroyed)
    self:On("HomeDragControllerUpdate", self.OnMoved)
    self:On("LanguageChange", self.ShowPieces)
    self:Box(false)
    self:Choose({})
    self:ShowPieces()
    Z.UIMgr:Open("home_light")
end

function Editor:OnClose()
    Z.UIMgr:Close("home_light")
    Z.UIMgr:Refresh()
end

function Editor:OnBack()
    if not self.isBoxOn then return self:OnLeave() end
    self:Box(false)
    return true
end

function Editor:OnLeave() return not self:Done() end

-- What can be placed here.
function Editor:ShowPieces()
    local here, rows = require("vm.map").scene == ROOMS and INSIDE or OUTSIDE, {}
    for _, row in pairs(Rows:GetDatas()) do
        if row.IndoorOutdoorLimit == ANYWHERE or row.IndoorOutdoorLimit == here then table.insert(rows, row) end
    end
    table.sort(rows, function(a, b) return a.Id < b.Id end)
    self.pieces:Show(rows, true)
end

function Editor:Choose(uuids)
    self.chosen = uuids
    if #uuids > 0 and self.isBoxOn then self:Box(false) end
    for _, name in ipairs({ "copy", "remove", "save" }) do self.ui["btn_" .. name].Interactable = #uuids > 0 end
    self.ui.btn_undo.Interactable = #uuids > 0 or self.service:HasRemoved()
    self:ShowTurns()
end

-- What hangs would turn into its wall.
function Editor:ShowTurns()
    local isFree = #self.chosen > 0
    for _, uuid in ipairs(self.chosen) do isFree = isFree and not self.service:IsHanging(uuid) end
    self.ui.btn_left.Interactable, self.ui.btn_right.Interactable = isFree, isFree
end

-- True unless something that is chosen cannot stay where it is. Of places where nothing may stand the service tells itself.
function Editor:Keep()
    if not self.service:IsSelectEntityNeedSave() or self.service:SaveEditingData() then return true end
    for _, uuid in ipairs(self.chosen) do
        if self.service:IsModelColliding(uuid) then
            Z.UIMgr:Open("tips", { id = IN_THE_WAY })
            break
        end
    end
    return false
end

function Editor:Save()
    if #self.chosen > 0 and not self:Keep() then return false end
    self:Leave()
    return true
end

function Editor:Leave()
    self.service:CancelSelectEntities()
    self:Choose({})
end

-- Takes back what was changed and is not kept yet, else the last removal.
function Editor:Undo()
    local isChanged = self.service:IsSelectEntityNeedSave()
    self.service:CancelEdit()
    if not isChanged then self.service:RestoreRemoved() end
    self:Leave()
end

function Editor:Done()
    -- Before all is there, nothing can be chosen.
    if self.isReady and not self:Save() then return false end
    Homes.End()
    return true
end

function Editor:Pick(uuid)
    for _, chosen in ipairs(self.chosen) do
        if chosen == uuid then return end
    end
    if not self:Save() then return end
    self.service:SelectEntities({ uuid })
    self:Choose({ uuid })
    self:Follow(uuid)
end

function Editor:Follow(uuid)
    local click = {}
    self.click = click
    self:After(REST, function()
        if self.click == click and Fingers.TouchCount == 0 and not self:IsInSight() then self.service:MoveCameraToEntity(uuid) end
    end)
end

-- Whether what is chosen stands in the picture, and not near its edges, where the screens are.
function Editor:IsInSight()
    local sight = self.ui.comp_sight.Transform
    local isSeen, at = Transform.WorldToLocalPointInRectangle(Vector3.New(self.service:GetDragControllerPosition()), sight, false, nil, nil)
    return isSeen and sight.Rect:Contains(at)
end

-- Also when something else is chosen.
function Editor:OnMoved()
    self.click = nil
    self:ShowTurns()
end

function Editor:OnSelected(uuids)
    local chosen = {}
    for i = 0, uuids.Count - 1 do table.insert(chosen, uuids[i]) end
    self:Choose(chosen)
end

-- A new piece waits below the eye until it is dragged, and looks there.
function Editor:Place(row)
    if not self:Save() then return end
    self.isNew = true
    self.service:CreateEntity(row.Id)
end

function Editor:OnCreated(uuid, _, serverUuid)
    if serverUuid ~= 0 then return end
    self.service:SelectEntities({ uuid })
    table.insert(self.chosen, uuid)
    self:Choose(self.chosen)
    if self.isNew then self:Turn(math.floor((Cameras.MainCamTrans.EulerAngles.y + HALF) / QUARTER + 0.5) * QUARTER) end
    self:Follow(uuid)
end

function Editor:OnDestroyed(uuid)
    local rest = {}
    for _, chosen in ipairs(self.chosen) do
        if chosen ~= uuid then table.insert(rest, chosen) end
    end
    self:Choose(rest)
end

function Editor:Turn(degrees)
    self.service:SetIsDrag(true)
    local x, y, z = self.service:GetDragControllerRotation()
    self.service:SetDragControllerRotation(x, y + degrees, z)
    self.service:SetIsDrag(false)
end

-- The copies are chosen as they appear.
function Editor:Copy()
    local originals = self.chosen
    if not self:Keep() then return end
    self.isNew = false
    self.service:CopyEntity(originals)
    self:Leave()
end

function Editor:Remove()
    self.service:DestroyEntity()
    self.service:SaveEditingData()
    self:Leave()
end

-- While it is on, dragging draws a box. It ends when something was in it.
function Editor:Box(isOn)
    local ui = self.ui
    self.isBoxOn = isOn
    ui.trig_box.Scenode:SetActive(isOn)
    ui.img_on.Scenode:SetActive(isOn)
    self:Text(ui.lab_hint, isOn and "HomeBoxHint" or "HomeEditorHint")
    self:ShowFrame(nil)
end

-- The last finger draws it; nil for none.
function Editor:ShowFrame(pointer)
    self.finger, self.start = pointer and pointer.PointerId, pointer and pointer.PressPosition
    self.ui.img_frame.Scenode:SetActive(pointer ~= nil)
end

function Editor:StretchFrame(pointer)
    local box, frame = self.ui.trig_box.Transform, self.ui.img_frame.RectTransform
    local _, from = Transform.ScreenPointToLocalPointInRectangle(box, self.start, nil)
    local _, to = Transform.ScreenPointToLocalPointInRectangle(box, pointer.Position, nil)
    frame.AnchoredPosition = { x = (from.x + to.x) / 2, y = (from.y + to.y) / 2 }
    frame.SizeDelta = { x = math.abs(to.x - from.x) + GLOW, y = math.abs(to.y - from.y) + GLOW }
end

function Editor:EndFrame(pointer)
    local start = self.start
    self:ShowFrame(nil)
    self.service:TrySelectByStartEnd(start, pointer.Position)
end

return Editor
