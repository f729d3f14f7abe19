namespace Halvor.Plugins.Login;

/// <summary>A player's account with a publisher.</summary>
public class Account
{
    public virtual string OpenID => "";
    public virtual string Token => "";
    public virtual long ExpirationDate => 0;
    public virtual AccountType AccountType => 0;
    public virtual bool IsGuest => false;

    /// <summary>Null for what this publisher does not know.</summary>
    public virtual string? GetExtInfo(string key) => null;

    /// <summary>For the log: without the token.</summary>
    public override string ToString() => $"OpenID: {OpenID}, ExpirationDate: {ExpirationDate}, AccountType: {AccountType} IsGuest:{IsGuest}";
}
