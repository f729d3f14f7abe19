/*
 * Carries a payment's result as a code and an optional message.
 */
namespace Halvor.Plugins.Payment;

public sealed class PaymentArgs(int code, string? message) : System.EventArgs
{
    public int Code => code;
    public string? Message => message;
}
