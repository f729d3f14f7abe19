namespace VexorServer.Publisher.Accounts;

/// <summary>Why a request is not done; the client has texts for the codes.</summary>
sealed class Refusal(int code, string message) : Exception(message)
{
    public int Code => code;

    public static Refusal WrongLogin => new(2001, "The address or the password is wrong.");
    public static Refusal WrongCode => new(2002, "The code is wrong.");
    public static Refusal AddressTaken => new(2003, "The address has an account already.");
    public static Refusal NoSuchAddress => new(2004, "The address has no account.");
    public static Refusal NotSignedIn => new(2005, "Sign in again.");
    public static Refusal BadRequest => new(2006, "The request is damaged.");
    public static Refusal IdentityTaken => new(2007, "That identity belongs to another account.");
    public static Refusal NotYet => new(2008, "The browser is not done yet.");
    public static Refusal LastWay => new(2009, "It is the only way into this account.");
}
