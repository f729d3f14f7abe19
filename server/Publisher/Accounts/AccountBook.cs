using VexorServer.Keeping;

namespace VexorServer.Publisher.Accounts;

/// <summary>All who have registered. They outlive the server where it keeps anything.</summary>
sealed class AccountBook
{
    readonly KeptRecord<Account[]> record;
    readonly Dictionary<string, Account> accounts;

    public AccountBook(KeptFiles files)
    {
        record = new(files, "publisher", "accounts");
        accounts = (record.Read(Check) ?? []).ToDictionary(account => account.Id);
    }

    public Account? Find(string id) => accounts.GetValueOrDefault(id);

    public Account? ByEmail(string? email) => email == null ? null : accounts.Values.FirstOrDefault(account => string.Equals(account.Email, email, StringComparison.OrdinalIgnoreCase));

    public Account? ByProvider(int provider, string who) => accounts.Values.FirstOrDefault(account => account.Providers.GetValueOrDefault(provider) == who);

    public Account? ByToken(string? token)
    {
        if (string.IsNullOrEmpty(token))
            return null;
        var digest = Secrets.Digest(token);
        return accounts.Values.FirstOrDefault(account => account.Devices.ContainsValue(digest));
    }

    public Account Add()
    {
        var account = new Account { Id = "u" + Secrets.NewToken()[..16] };
        accounts.Add(account.Id, account);
        return account;
    }

    public void Remove(Account account) => accounts.Remove(account.Id);

    public Task Save() => record.Write([.. accounts.Values]);

    /// <summary>Writes what the disk has not taken, and nothing else: another server may have written since.</summary>
    public void Keep()
    {
        if (record.HasFailed)
            Save();
    }

    static void Check(Account[] accounts)
    {
        if (accounts.Contains(null) || accounts.DistinctBy(account => account.Id).Count() < accounts.Length)
            throw new InvalidDataException("Not everybody has a number of his own.");
    }
}
