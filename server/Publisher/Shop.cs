using System.Net;
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using System.Web;
using VexorServer.Calls;
using VexorServer.Net;
using VexorServer.World;
using Zlogin;
using Zproto;

namespace VexorServer.Publisher;

/// <summary>Sells a few things. Players pay on a page, where nothing is asked of them but a click.</summary>
sealed class Shop
{
    const int Minutes = 15, MostKept = 1000, MostOfOne = 30;

    static readonly Product[] products = [new("draught", "Heart draught", 1013, 0.99m), new("bread", "Bread", 1006, 0.49m), new("stew", "Traveller's stew", 1009, 1.49m)];

    readonly Dictionary<string, Order> orders = [];
    readonly Queue<Order> oldest = new();
    readonly MinuteLimit<Player> opened = new(MostOfOne);
    readonly TimeProvider clock;

    public Shop(WebService web, TimeProvider clock)
    {
        this.clock = clock;
        web.Get("/products", Show);
        web.Get("/orders", request => Find(request.Query["order"]) is { } order ? WebAnswer.Json(new JsonObject { ["state"] = order.State }) : WebAnswer.Refuse(404));
        web.Get("/pay", request => Find(request.Query["order"]) is { } order ? Ask(order) : WebAnswer.Refuse(404));
        web.Post("/pay", Settle);
    }

    public void Register(Services services)
    {
        services.On<OrderRequest>("Shop", "Order", (link, request) => new OrderReply { Order = Open(link.Player!, request.Product)?.Number ?? "" });
    }

    public static QueryPayProductMoneyTypeReply Prices(Link link, Zproto.World.Types.QueryPayProductMoneyType call) =>
        new() { PayProductMoneyTypeInfo = { products.Select(product => product.ForGame()) } };

    /// <summary>Null for what is not sold, and for who never stops.</summary>
    public Order? Open(Player player, string id)
    {
        if (products.FirstOrDefault(product => product.Id == id) is not { } product || !opened.Allows(player))
            return null;
        var now = clock.GetUtcNow();
        while (orders.Count >= MostKept && oldest.Peek().IsOver(now))
            orders.Remove(oldest.Dequeue().Number);
        var order = new Order(RandomNumberGenerator.GetHexString(32, lowercase: true), product, player, now.AddMinutes(Minutes));
        orders.Add(order.Number, order);
        oldest.Enqueue(order);
        return order;
    }

    Order? Find(string? number)
    {
        var order = orders.GetValueOrDefault(number ?? "");
        if (order?.IsOver(clock.GetUtcNow()) == true)
            order.Settle(false);
        return order;
    }

    static WebAnswer Show(WebRequest request)
    {
        var wanted = request.Query["ids"]?.Split(',') ?? [];
        return WebAnswer.Json(new JsonObject { ["productList"] = new JsonArray([.. products.Where(product => wanted.Contains(product.Id)).Select(product => product.ForStore())]) });
    }

    static WebAnswer Ask(Order order) => order.State != "open" ? End(order) : Pages.Show("Vexor Shop", $"""
        <p>{WebUtility.HtmlEncode(order.Product.Name)}</p>
        <p class="price">{WebUtility.HtmlEncode(order.Product.DisplayPrice)}</p>
        <form method="post" action="/pay"><input type="hidden" name="order" value="{order.Number}">
        <button name="answer" value="cancel">Cancel</button><button class="main" name="answer" value="pay">Pay</button></form>
        """);

    WebAnswer Settle(WebRequest request)
    {
        var form = HttpUtility.ParseQueryString(request.Text);
        if (Find(form["order"]) is not { } order || form["answer"] is not ("pay" or "cancel"))
            return WebAnswer.Refuse(404);
        order.Settle(form["answer"] == "pay");
        return End(order);
    }

    static WebAnswer End(Order order) => Pages.Show("Vexor Shop", order.State == "paid"
        ? "<p>Thank you. It lies in your bag.</p><p>You can close this page.</p>" : "<p>Nothing was bought.</p><p>You can close this page.</p>");
}
