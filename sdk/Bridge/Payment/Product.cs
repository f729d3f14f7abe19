using System.Globalization;

namespace Halvor.Plugins.Payment;

/// <param name="Price">Some stores count in millionths: players are shown <paramref name="DisplayPrice"/>.</param>
public readonly record struct Product(string? ID, decimal Price, string? CurrencySymbol, string? CurrencyCode, string? DisplayPrice)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"ID: {ID}, Price: {Price}, CurrencySymbol: {CurrencySymbol}, CurrencyCode: {CurrencyCode}, DisplayPrice: {DisplayPrice}");
}
