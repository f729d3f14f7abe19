/*
 * Handles purchases and product queries on desktops by asking PublisherServer, and reports through
 * CorvaneBridgeDesktop.Tell as the library would. Buy looks the order up, opens the payment page
 * if the order is still open, and then keeps asking until it is paid, cancelled or the server has
 * been silent too long. Query asks once and tells either the products or a failure.
 */
using System.Text.Json.Nodes;
using VeltEngine;

namespace COM.Corvane.SDK;

/// <summary>Purchases in the player's browser. The server delivers; the game only waits to hear how it ended.</summary>
static class DesktopStore
{
    /// <summary>
    /// Message types as CorvaneVeltCallbackHolder.Dispatch numbers them.
    /// </summary>
    const int Paid = 6, NotPaid = 7, Products = 8, NoProducts = 9;
    /// <summary>
    /// MostSilence counts unanswered questions in a row, not seconds.
    /// </summary>
    const int NoAnswer = -1000, NoBrowser = -1001, Cancelled = 1, BetweenQuestionsMs = 1000, MostSilence = 60;

    public static async VeltTask Buy(JsonObject order)
    {
        var number = Text(order, "cpOrderId");
        var path = $"order={Uri.EscapeDataString(number)}";
        if (await PublisherServer.Ask("/orders?" + path) is not { } known)
        {
            Refuse(NotPaid, NoAnswer, "The store does not answer.");
            return;
        }
        // An order already paid or cancelled needs no page; the loop below reports it without
        // waiting.
        if (State(known) == "open" && !Application.OpenUrl($"{PublisherServer.Address}/pay?{path}"))
        {
            Refuse(NotPaid, NoBrowser, "No browser opens the page.");
            return;
        }
        // The player may need a while, and the connection may be away for some of it.
        for (var silence = 0; silence < MostSilence;)
        {
            switch (State(known))
            {
                case "paid":
                    CorvaneBridgeDesktop.Tell(Paid, new() { ["productId"] = Text(order, "productId"), ["corvaneOrderId"] = number, ["cpOrderId"] = number });
                    return;
                case "cancelled":
                    Refuse(NotPaid, Cancelled, "cancelled");
                    return;
            }
            await VeltTask.Delay(BetweenQuestionsMs, unscaled: true);
            known = await PublisherServer.Ask("/orders?" + path);
            // One answer sets the count back: 59 misses and then a reply start again at 0, while
            // 60 misses in a row end the loop.
            silence = known == null ? silence + 1 : 0;
        }
        Refuse(NotPaid, NoAnswer, "The store does not answer any more.");
    }

    public static async VeltTask Query(JsonObject args)
    {
        // Each id is escaped before joining, so a comma within one cannot split it: "a" and "b,c"
        // become a,b%2Cc.
        var ids = args["queryWithProductIds"] is JsonArray wanted ? string.Join(',', wanted.Select(id => Uri.EscapeDataString(id?.ToString() ?? ""))) : "";
        // The list is cloned because a JsonNode can have only one parent, and it still belongs to
        // the answer.
        if (await PublisherServer.Ask("/products?ids=" + ids) is { } answer && answer["productList"] is JsonArray products)
            CorvaneBridgeDesktop.Tell(Products, new() { ["productList"] = products.DeepClone() });
        else
            Refuse(NoProducts, NoAnswer, "The store does not answer.");
    }

    static void Refuse(int type, int code, string reason) => CorvaneBridgeDesktop.Tell(type, new() { ["code"] = code, ["msg"] = reason });

    static string? State(JsonObject? answer) => answer?["state"]?.ToString();

    static string Text(JsonObject members, string name) => members[name]?.ToString() ?? "";
}
