namespace Orvex;

/// <summary>Who has signed in, as the publisher's library tells it.</summary>
public sealed class CorvaneUserModel
{
    public string userId = "";
    public string accountToken = "";
    public CorvaneAccountType accountType;

    /// <summary>Types of sign-in that lead to the account, as numbers.</summary>
    public string? boundProviders;

    public int currentLoginType;

    /// <summary>A type counts as bound when its number is anywhere in the text.</summary>
    public List<CorvaneLoginType> GetBoundTypeList() =>
        boundProviders == null ? [] : [.. Enum.GetValues<CorvaneLoginType>().Where(type => boundProviders.Contains(((int)type).ToString()))];
}
