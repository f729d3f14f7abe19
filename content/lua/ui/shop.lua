-- Things for money. One pays on a page in the browser; the server puts them into the bag.
local Items = require("utility.table_manager").ItemTableMgr
local Bag = require("data.bag")
local Service = require("net.service")
local Payment = Orvex.SDK.Wrap.ZPayment
local PRODUCTS, ITEMS = { "draught", "bread", "stew" }, { draught = 1013, bread = 1006, stew = 1009 }
local PAID, CANCELLED, NO_BROWSER = 0, 1, -1001
local ORDER = '{"productId":"%s","cpOrderId":"%s","cpRoleId":"%d"}'

local orders = Service.New("Shop", 78137200, { Order = 1 })
local Shop = class("Shop", require("ui.view"))

function Shop:OnOpen()
    self.ui.btn_close:AddListener(function() self:Close() end)
    self.rows = self:Cells(self.ui.list_goods, function(cell)
        cell.btn_buy:AddListener(function() StartCoroutine(self.Buy, self, cell.item) end)
    end, function(cell, product)
        local row = Items:GetRow(ITEMS[product.id])
        cell.lab_name.text, cell.lab_text.text, cell.lab_price.text = row.Name, row.Description, product.price
        cell.lab_count.text = ""
        Bag.Show({ row = row }, cell)
    end)
    self:On("LanguageChange", function() self.rows:Show(self.products or {}) end)
    Payment.QueryProducts(PRODUCTS, function(products)
        if not self.isClosed then self:Offer(products) end
    end)
end

function Shop:Offer(products)
    self.products = {}
    for i = 0, products and products.Length - 1 or -1 do
        local product = products[i]
        if ITEMS[product.ID] then table.insert(self.products, { id = product.ID, price = product.DisplayPrice }) end
    end
    self.rows:Show(self.products)
    self:Text(self.ui.lab_state, #self.products == 0 and "ShopClosed" or nil)
end

function Shop:Buy(product)
    if self.isBuying then return end
    self.isBuying = true
    local reply = orders:Call("Order", "Zlogin.OrderRequest", { Product = product.id }, "Zlogin.OrderReply")
    self.isBuying = false
    if not reply or reply.Order == "" then return self:Tell("ShopClosed") end
    self:Tell("ShopPaying")
    Payment.Pay(product.id, reply.Order, "1", ORDER:format(product.id, reply.Order, Z.ContainerMgr.CharSerialize.charId), function(code)
        self:Tell(code == PAID and "ShopThanks" or code == CANCELLED and "ShopCancelled" or code == NO_BROWSER and "ShopNoBrowser" or "ShopClosed")
    end)
end

function Shop:Tell(key)
    if not self.isClosed then self:Text(self.ui.lab_state, key) end
end

return Shop
