namespace VexorServer.Publisher.Accounts;

/// <summary>Somebody who has registered. Passwords and tokens are kept as digests only.</summary>
sealed class Account
{
    public string Id { get; set; } = "";

    /// <summary>Null for who came by way of an identity provider.</summary>
    public string? Email { get; set; }

    public string? Password { get; set; }

    /// <summary>Of the devices that he has signed in on: the digest of the present token of each; empty once signed out there.</summary>
    public Dictionary<string, string> Devices { get; set; } = [];

    /// <summary>By the number of the provider, who he is there.</summary>
    public Dictionary<int, string> Providers { get; set; } = [];
}
