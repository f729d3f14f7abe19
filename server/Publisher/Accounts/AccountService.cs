using System.Net.Mail;
using System.Text.Json.Nodes;
using VexorServer.Net;

namespace VexorServer.Publisher.Accounts;

/// <summary>The account server of the publisher. It sends no mails: the code that it would write is always the same, and the client's texts name it.</summary>
sealed partial class AccountService
{
    const string Code = "246810", Root = "/api/user/v3/";
    const int EmailAccount = 10, OtherAccount = 99, CodeMinutes = 10, LongestAddress = 254, MostPasswordsOfOne = 30, MostPasswords = 3000;

    readonly AccountBook book;
    readonly PasswordKey passwords;
    readonly TimeProvider clock;
    readonly Action<string> forgetCharacters;

    /// <summary>By the address that they are for, or the token of whoever is signed in.</summary>
    readonly MinuteLimit<string> passwordsTried = new(MostPasswordsOfOne, MostPasswords, StringComparer.OrdinalIgnoreCase);

    /// <summary>By address, until when the code counts.</summary>
    readonly Dictionary<string, DateTimeOffset> codes = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Who signed in on a new device and still has to show that the address is his, by the token for it.</summary>
    readonly Dictionary<string, (Account Account, string Device)> pending = [];

    public AccountService(WebService web, AccountBook book, PasswordKey passwords, TimeProvider clock, Action<string> forgetCharacters)
    {
        var (secret, heard) = (ReadSecret(), new HeardRequests(clock));
        (this.book, this.passwords, this.clock, this.forgetCharacters) = (book, passwords, clock, forgetCharacters);
        OnPassword("passport_register", Register);
        OnPassword("passport_login", Login);
        On("passport_verify_code", SendCode);
        On("get_verify_code_with_token", SendCodeToAccount);
        On("confirm_verify_code", ConfirmDevice);
        On("reset_email", ChangeEmail);
        OnPassword("passport_reset_password", ChangePassword);
        OnPassword("passport_forget_password", ResetPassword);
        OnPassword("upgrade_to_corvane_account", AddEmail);
        On("delete_game_account", Delete);
        On("sns_login", LoginByStore);
        On("pc_oauth_loop_login", LoginByBrowser);
        On("pc_oauth_loop_provider", IdentifyByBrowser);
        On("bind-provider", Link);
        On("unbind-provider", Unlink);
        ServeProviders(web);

        void On(string path, Func<SignedRequest, JsonObject?> handle) => Serve(path, request => Task.FromResult(handle(request)), hasPassword: false);

        void OnPassword(string path, Func<SignedRequest, Task<JsonObject?>> handle) => Serve(path, handle, hasPassword: true);

        void Serve(string path, Func<SignedRequest, Task<JsonObject?>> handle, bool hasPassword) => web.Post(Root + path, async request =>
        {
            try
            {
                var signed = new SignedRequest(request, secret, clock, heard);
                if (hasPassword && !passwordsTried.Allows(signed["email"] is { Length: > 0 } address ? address : signed.Token ?? ""))
                    return WebAnswer.Refuse(429);
                var data = await handle(signed);
                await book.Save();
                return WebAnswer.Json(new JsonObject { ["code"] = 0, ["msg"] = "", ["data"] = data ?? [] });
            }
            catch (Refusal refusal)
            {
                return WebAnswer.Json(new JsonObject { ["code"] = refusal.Code, ["msg"] = refusal.Message });
            }
        });
    }

    /// <summary>The one that the clients of this build sign with.</summary>
    static string ReadSecret()
    {
        using var edition = typeof(AccountService).Assembly.GetManifestResourceStream("edition.json")!;
        return JsonNode.Parse(edition)!["appChannelSecret"]!.GetValue<string>();
    }

    /// <summary>For the public half of the key that passwords are sent with.</summary>
    public string PublicKey => passwords.PublicHalf;

    /// <summary>Names that nobody has registered are free for all.</summary>
    public bool MayPlay(string account, string token) => book.Find(account) is not { } registered || registered.Devices.ContainsValue(Secrets.Digest(token));

    /// <inheritdoc cref="AccountBook.Keep"/>
    public void Keep() => book.Keep();

    /// <summary>One that is signed in on a device.</summary>
    internal (string Id, string Token) Add(string email, string device)
    {
        var account = book.Add();
        account.Email = email;
        return (account.Id, SignIn(account, device)["accessToken"]!.GetValue<string>());
    }

    /// <summary>As if he had a new one.</summary>
    internal void ForgetDevices(string account) => book.Find(account)!.Devices.Clear();

    async Task<JsonObject?> Register(SignedRequest request)
    {
        var (address, password) = (Address(request, "email"), await NewPassword(request));
        TakeCode(address, request["verifyCode"]);
        if (book.ByEmail(address) != null)
            throw Refusal.AddressTaken;
        var account = book.Add();
        (account.Email, account.Password) = (address, password);
        return SignIn(account, request.Device);
    }

    async Task<JsonObject?> Login(SignedRequest request)
    {
        var hash = book.ByEmail(request["email"])?.Password;
        // Another one may count meanwhile.
        if (!await Task.Run(() => Secrets.Matches(Password(request), hash)) || book.ByEmail(request["email"]) is not { } account || account.Password != hash)
            throw Refusal.WrongLogin;
        if (account.Devices.ContainsKey(request.Device))
            return SignIn(account, request.Device);
        var token = Secrets.NewToken();
        pending.Add(token, (account, request.Device));
        var user = Describe(account, token);
        user["isNeedVerifyCode"] = 1;
        return user;
    }

    JsonObject? SendCode(SignedRequest request)
    {
        const string toKnownAddress = "2";
        if (request["codeType"] == toKnownAddress && book.ByEmail(request["email"]) == null)
            throw Refusal.NoSuchAddress;
        return Send(Address(request, "email"));
    }

    JsonObject? SendCodeToAccount(SignedRequest request) => Send((pending.TryGetValue(request.Token ?? "", out var waiting) ? waiting.Account : Who(request)).Email ?? "");

    JsonObject? ConfirmDevice(SignedRequest request)
    {
        if (!pending.TryGetValue(request.Token ?? "", out var waiting))
            throw Refusal.NotSignedIn;
        TakeCode(waiting.Account.Email!, request["verifyCode"]);
        pending.Remove(request.Token!);
        return SignIn(waiting.Account, waiting.Device);
    }

    JsonObject? ChangeEmail(SignedRequest request)
    {
        var account = Who(request);
        var address = Address(request, "newEmail");
        if (book.ByEmail(address) != null)
            throw Refusal.AddressTaken;
        // A mistake in one leaves the other good.
        CheckCode(address, request["newVerifyCode"]);
        TakeCode(account.Email ?? "", request["verifyCode"]);
        TakeCode(address, request["newVerifyCode"]);
        account.Email = address;
        return Describe(account, request.Token!);
    }

    async Task<JsonObject?> ChangePassword(SignedRequest request)
    {
        var password = await NewPassword(request);
        var account = Who(request);
        TakeCode(account.Email ?? "", request["verifyCode"]);
        account.Password = password;
        SignOut(account, except: request.Token);
        return Describe(account, request.Token!);
    }

    async Task<JsonObject?> ResetPassword(SignedRequest request)
    {
        var password = await NewPassword(request);
        if (book.ByEmail(request["email"]) is not { } account)
            throw Refusal.NoSuchAddress;
        TakeCode(request["email"], request["verifyCode"]);
        account.Password = password;
        SignOut(account, except: null);
        return null;
    }

    async Task<JsonObject?> AddEmail(SignedRequest request)
    {
        var (address, password) = (Address(request, "email"), await NewPassword(request));
        var account = Who(request);
        if (book.ByEmail(address) != null)
            throw Refusal.AddressTaken;
        TakeCode(address, request["verifyCode"]);
        (account.Email, account.Password) = (address, password);
        return Describe(account, request.Token!);
    }

    JsonObject? Delete(SignedRequest request)
    {
        var account = Who(request);
        book.Remove(account);
        forgetCharacters(account.Id);
        return null;
    }

    JsonObject SignIn(Account account, string device)
    {
        var token = Secrets.NewToken();
        account.Devices[device] = Secrets.Digest(token);
        return Describe(account, token);
    }

    static void SignOut(Account account, string? except)
    {
        var kept = except == null ? null : Secrets.Digest(except);
        foreach (var (device, token) in account.Devices)
            if (token != kept)
                account.Devices[device] = "";
    }

    static JsonObject Describe(Account account, string token) => new()
    {
        ["userId"] = account.Id,
        ["userEmail"] = account.Email,
        ["accessToken"] = token,
        ["accountType"] = account.Email != null ? EmailAccount : OtherAccount,
        ["boundProviders"] = string.Join(',', account.Providers.Keys),
    };

    Account Who(SignedRequest request) => book.ByToken(request.Token) ?? throw Refusal.NotSignedIn;

    string Password(SignedRequest request) => passwords.Read(request["password"]) is { Length: > 0 } password ? password : throw Refusal.BadRequest;

    /// <summary>Its digest, which takes its time beside the world's steps.</summary>
    Task<string> NewPassword(SignedRequest request) => Task.Run(() => Secrets.Hash(Password(request)));

    static string Address(SignedRequest request, string field) =>
        request[field] is { Length: <= LongestAddress } address && MailAddress.TryCreate(address, out var mail) && mail.Address == address.Trim() ? address : throw Refusal.BadRequest;

    JsonObject? Send(string address)
    {
        codes[address] = clock.GetUtcNow().AddMinutes(CodeMinutes);
        return null;
    }

    /// <summary>Each code counts once, and only for the address that it was sent to.</summary>
    void TakeCode(string address, string code)
    {
        CheckCode(address, code);
        codes.Remove(address);
    }

    void CheckCode(string address, string code)
    {
        if (code != Code || !codes.TryGetValue(address, out var until) || clock.GetUtcNow() > until)
            throw Refusal.WrongCode;
    }
}
