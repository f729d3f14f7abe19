namespace COM.Corvane.SDK;

public sealed class CorvaneProductModel
{
    public string? productId;

    /// <summary>In millionths.</summary>
    public double priceAmountMicros;

    public string? priceCurrencyCode;

    /// <summary>As players read it.</summary>
    public string? formattedPrice;
}
