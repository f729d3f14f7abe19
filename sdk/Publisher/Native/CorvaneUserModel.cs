using System.Globalization;

namespace Orvex;

/// <summary>Who has signed in with the publisher. Its fields are stored by name.</summary>
public sealed class CorvaneUserModel
{
    static readonly (CorvaneLoginType Type, string Number)[] loginTypes =
        Array.ConvertAll(Enum.GetValues<CorvaneLoginType>(), type => (type, ((int)type).ToString(CultureInfo.InvariantCulture)));

    public string userId = "";
    public string? email;
    public CorvaneAccountType accountType;
    public string accountToken = "";
    public string? crUserId;

    /// <summary>Types of sign-in that lead to the account, as numbers.</summary>
    public string? boundProviders;

    /// <summary>How the player signed in this time.</summary>
    public int currentLoginType;

    public int userStatus;

    /// <summary>The device is new to the account.</summary>
    public bool isNeedVerifyCode;

    public bool isNeedRelogin;
    public string? crRefreshToken;

    public int GetCurrentLoginType() => currentLoginType;

    public bool IsCorvaneAccount() => accountType == CorvaneAccountType.CorvaneAccount;

    /// <summary>A type counts as bound when its number is anywhere in the text.</summary>
    public List<CorvaneLoginType> GetBoundTypeList()
    {
        var bound = new List<CorvaneLoginType>();
        foreach (var (type, number) in loginTypes)
            if (boundProviders?.Contains(number, StringComparison.Ordinal) == true)
                bound.Add(type);
        return bound;
    }
}
