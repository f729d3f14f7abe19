using VexorServer.World;

namespace VexorServer.Publisher;

/// <summary>One purchase. It is settled once, whatever is pressed how often.</summary>
sealed class Order(string number, Product product, Player player, DateTimeOffset until)
{
    public string Number => number;
    public Product Product => product;

    /// <summary>"open", "paid" or "cancelled".</summary>
    public string State { get; private set; } = "open";

    public bool IsOver(DateTimeOffset now) => now >= until;

    /// <summary>The goods come with the payment.</summary>
    public void Settle(bool isPaid)
    {
        if (State != "open")
            return;
        State = isPaid ? "paid" : "cancelled";
        if (isPaid)
            player.Give(product.Item, 1);
    }
}
