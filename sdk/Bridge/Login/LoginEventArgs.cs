/*
 * Carries the result of a sign-in, whether automatic or chosen.
 */
namespace Halvor.Plugins.Login;

/// <param name="Account">Null when the sign-in failed.</param>
public readonly record struct LoginEventArgs(bool IsAutoLogin, int ErrorCode, string? Message, Account? Account)
{
    public string? GetExtensionValue(string key) => null;

    /// <summary>
    /// Account.ToString leaves out the token, so this text can do without hiding it.
    /// </summary>
    public override string ToString() =>
        $"ErrorCode:{ErrorCode}, Message:{Message}, IsAutoLogin:{IsAutoLogin}" + (Account == null ? "" : $", {Account}");
}
