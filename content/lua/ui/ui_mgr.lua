-- Opens and closes views by the names in "ui.views". A view is a class:
--   function View:OnOpen(argument)    self.ui has the parts of its template
--   function View:OnClose()           optional
local views = require("ui.views")
local Bridge, Cancel = Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local Mouse, PointerSource = Orvex.ZInput.ZMouseManager, Orvex.ZInput.EMouseLockSource

local UIMgr = { open = {} }

local function show(view, name, node)
    local root = Orvex.ZUi.ZUiRoot.Instance
    node.Name = name
    root:SetLayerTrans(node, views[name].layer)
    root:ResetViewTrans(node)
    view.ui = UIBinderToLua(node)
end

-- The mouse turns the camera unless a view wants to be clicked.
local function showPointer(open)
    local isNeeded = false
    for name in pairs(open) do isNeeded = isNeeded or views[name].pointer == true end
    Mouse.Instance:SetMouseVisibleSource(PointerSource.UI, isNeeded)
end

function UIMgr:Open(name, argument)
    if self.open[name] then return end
    assert(views[name], name)
    local view = require("ui." .. name).New()
    self.open[name] = view
    showPointer(self.open)
    Bridge.CreateInstanceAsync("ui/views/" .. name, Cancel.NeverCancelToken, function(node)
        -- Closed before it was there.
        if self.open[name] ~= view then return Bridge.ReleaseInstance(node) end
        show(view, name, node)
        view:OnOpen(argument)
    end)
end

function UIMgr:Close(name)
    local view = self.open[name]
    self.open[name] = nil
    showPointer(self.open)
    if not view or not view.ui then return end
    Z.Events.RemoveAll(view)
    if view.OnClose then view:OnClose() end
    Bridge.ReleaseInstance(view.ui.Go)
end

function UIMgr:Switch(name, argument)
    if self.open[name] then self:Close(name) else self:Open(name, argument) end
end

function UIMgr:CloseAll()
    for name in pairs(self.open) do self:Close(name) end
end

-- The client asks this.
function UIMgr:IsActive(name)
    return self.open[name] ~= nil
end

return UIMgr
