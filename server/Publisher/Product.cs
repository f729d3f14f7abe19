using System.Globalization;
using System.Text.Json.Nodes;
using Zproto;

namespace VexorServer.Publisher;

/// <param name="Item">A row of the client's table.</param>
sealed record Product(string Id, string Name, int Item, decimal Price)
{
    const string Currency = "EUR", Symbol = "€";
    const int Millionths = 1_000_000;

    public string DisplayPrice => Symbol + Price.ToString("0.00", CultureInfo.InvariantCulture);

    public JsonObject ForStore() => new()
    {
        ["productId"] = Id,
        ["priceAmountMicros"] = Price * Millionths,
        ["priceCurrencyCode"] = Currency,
        ["formattedPrice"] = DisplayPrice,
    };

    public PayProductMoneyTypeInfo ForGame() => new()
    {
        ProductId = Id,
        Price = Price.ToString(CultureInfo.InvariantCulture),
        CurrencySymbol = Symbol,
        CurrencyCode = Currency,
        DisplayPrice = DisplayPrice,
    };
}
