/*
 * Carries the outcome of a logout or an account update.
 */
namespace Halvor.Plugins.Login;

public readonly record struct EventArgs(int ErrorCode, string? Message)
{
    public override string ToString() => $"ErrorCode:{ErrorCode}, Message:{Message}";
}
