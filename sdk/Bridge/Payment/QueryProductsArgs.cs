/*
 * Carries the result of a product query; the list itself may be null.
 */
namespace Halvor.Plugins.Payment;

public sealed class QueryProductsArgs(int code, string? message, Product[]? products) : System.EventArgs
{
    public int Code => code;
    public string? Message => message;
    public Product[]? products { get; } = products;
}
