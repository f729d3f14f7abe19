/*
 * Runs the publisher's client library against a local server in the same process: registering,
 * signing in, linking identities, deleting and what is left on disk. The client takes its address,
 * keys and parameters from static fields, which the constructor sets and each test relies on.
 * Requests answer through callbacks, and these arrive only while Until steps both the engine and
 * the server. Ask and Do turn that into a plain return value, and Register gives most tests their
 * signed-in user. Kept is the server's folder, new for each test and deleted at the end.
 */
extern alias server;

using COM.Corvane.PC;
using COM.Corvane.SDK;
using Halvor.Plugins;
using Orvex;
using server::VexorServer;
using server::VexorServer.Publisher.Accounts;
using VeltEngine;

namespace Publisher.Tests;

/// <summary>Accounts of the local server, asked for as the dialogs do.</summary>
public sealed class AccountTests : IDisposable
{
    const string Code = "246810", Email = "mira@example.com", Password = "moonlit7";

    readonly string kept = Directory.CreateTempSubdirectory("kept").FullName;
    readonly LocalServer server;
    readonly CorvanePlugin plugin = new();
    readonly HttpClient browser = new();

    public AccountTests()
    {
        // The server comes first, because its web address and public key are needed below.
        server = new(new() { Kept = new(kept) });
        EngineHost.Start(new HostOptions { Headless = true });
        Preferences.DeleteAll();
        PublisherServer.Address = server.Web.Address;
        CorvaneStringUtil.PasswordKey = server.Accounts.PublicKey;
        CorvaneInitParam.Use(new() { environment = "test", appKey = "a", appChannelKey = "b", appChannelSecret = "for-tests-only", appChannelId = "1", appsflyerKey = "k", afAppId_PC = "p", googleClientId = "g", crClientId = "c" });
        CorvaneHttp.pcCallback = plugin;
    }

    public void Dispose()
    {
        // The client stops before the server it talks to, and the folder goes last, when the
        // server no longer uses it.
        CorvaneHttp.StopLoop();
        CorvaneInitParam.Use(null);
        browser.Dispose();
        server.Dispose();
        EngineHost.Stop();
        Directory.Delete(kept, true);
    }

    /// <summary>
    /// Client and server share this thread, so both are stepped on each round. With only one of
    /// them a request or its answer would never get through.
    /// </summary>
    void Until(Func<bool> condition) => Wait.Until(condition, () =>
    {
        EngineHost.Step(0.02f);
        server.Step();
    });

    /// <summary>0 and the user, or the code of the failure.</summary>
    (int Code, CorvaneUserModel? User) Ask(Action<Action<CorvaneUserModel?>, Action<int, string>> request)
    {
        (int, CorvaneUserModel?)? answer = null;
        request(user => answer = (0, user), (code, _) => answer = (code, null));
        Until(() => answer != null);
        return answer!.Value;
    }

    /// <summary>
    /// For requests that bring no user: success is passed on with null, and only the code is
    /// returned.
    /// </summary>
    int Do(Action<Action, Action<int, string>> request) => Ask((success, fail) => request(() => success(null), fail)).Code;

    /// <summary>
    /// A code has to be sent before it can be used. Saving the user afterwards is what makes later
    /// calls find him, such as DeleteRequest, which takes no account.
    /// </summary>
    CorvaneUserModel Register(string email = Email)
    {
        Assert.Equal(0, Do((done, fail) => CorvaneHttp.SendVerifyCode(CorvaneSendCodeType.NewEmailCode, email, done, fail)));
        var (code, user) = Ask((done, fail) => CorvaneHttp.Register(email, Password, Code, done, fail));
        Assert.Equal(0, code);
        CorvaneHttp.SaveToLocalAndCallback(user, CorvaneLoginType.CorvaneAccount, CorvaneCloseType.None, true);
        return user!;
    }

    [Fact]
    public void An_account_is_made_with_a_code_and_opened_with_its_password_only()
    {
        // No code has been sent yet, so even the right one is refused with 2002.
        Assert.Equal(2002, Ask((done, fail) => CorvaneHttp.Register(Email, Password, Code, done, fail)).Code);
        var user = Register();
        Assert.Equal((user.userId, Email), (plugin.CurrentAccount!.OpenID, CorvanePC.GetCurrentUser()!.email));
        Assert.Equal(2001, Ask((done, fail) => CorvaneHttp.AccountLogin(Email, "wrong1234", done, fail)).Code);
        Assert.Equal(user.userId, Ask((done, fail) => CorvaneHttp.AccountLogin(Email, Password, done, fail)).User!.userId);

        Do((done, fail) => CorvaneHttp.SendVerifyCode(CorvaneSendCodeType.OldEmailCode, Email, done, fail));
        Assert.Equal(0, Do((done, fail) => CorvaneHttp.UpdatePassword(Email, "sunlit77", Code, done, fail)));
        Assert.Equal(2001, Ask((done, fail) => CorvaneHttp.AccountLogin(Email, Password, done, fail)).Code);
        Assert.Equal(0, Ask((done, fail) => CorvaneHttp.AccountLogin(Email, "sunlit77", done, fail)).Code);
    }

    [Fact]
    public void Who_tries_one_password_after_the_other_is_stopped_and_keeps_nobody_else_out()
    {
        const string other = "noah@example.com", alsoEmail = "Mira@example.com";
        Register();
        Register(other);
        // The two spellings differ only in a capital letter and take turns, so either has had just
        // 15 of the first 30 tries. The first 20 must be answered as wrong passwords, and from the
        // 31st on the answer must be another one; the ten between are left open.
        var answers = Enumerable.Range(0, 40).Select(i => Ask((done, fail) => CorvaneHttp.AccountLogin(i % 2 == 0 ? Email : alsoEmail, $"wrong{i}", done, fail)).Code).ToArray();
        Assert.All(answers[..20], code => Assert.Equal(2001, code));
        Assert.DoesNotContain(2001, answers[30..]);
        // Asked from the same client after the 40 failures, so the stop must hang on the account
        // and not on who asks.
        Assert.Equal(0, Ask((done, fail) => CorvaneHttp.AccountLogin(other, Password, done, fail)).Code);
    }

    [Fact]
    public void Only_the_stored_user_can_delete_his_account()
    {
        var user = Register();
        Assert.False(server.Accounts.MayPlay(user.userId, ""));
        Assert.True(server.Accounts.MayPlay(user.userId, user.accountToken));
        // The token is kept as a pending one while the stored user is gone. It is the very token
        // that was valid a moment ago, so the refusal comes from where it is kept.
        CorvaneStringUtil.ClearUser();
        CorvaneStringUtil.SaveString(CorvaneStringUtil.PendingTokenKey, user.accountToken);
        Assert.NotEqual(0, Do(CorvaneHttp.DeleteRequest));
        Assert.False(server.Accounts.MayPlay(user.userId, ""));
        CorvaneStringUtil.SaveUser(user);
        Assert.Equal(0, Do(CorvaneHttp.DeleteRequest));
        // A deleted account answers like a wrong password.
        Assert.Equal(2001, Ask((done, fail) => CorvaneHttp.AccountLogin(Email, Password, done, fail)).Code);
    }

    [Fact]
    public void Who_signs_in_elsewhere_has_to_confirm_the_device()
    {
        var user = Register();
        // Makes this very client count as a new device at the next sign-in.
        server.Accounts.ForgetDevices(user.userId);
        var (_, waiting) = Ask((done, fail) => CorvaneHttp.AccountLogin(Email, Password, done, fail));
        Assert.True(waiting!.isNeedVerifyCode);
        Assert.False(server.Accounts.MayPlay(user.userId, waiting.accountToken));
        CorvaneStringUtil.ClearUser();
        // The waiting user's token goes under the pending key. The two calls below name no
        // account, so this is what tells whose code is meant.
        CorvaneStringUtil.SaveString(CorvaneStringUtil.PendingTokenKey, waiting.accountToken);
        Do((done, fail) => CorvaneHttp.SendVerifyCode(CorvaneSendCodeType.TokenCode, "", done, fail));
        var (_, confirmed) = Ask((done, fail) => CorvaneHttp.ConfirmNewDevice(Code, done, fail));
        Assert.True(server.Accounts.MayPlay(user.userId, confirmed!.accountToken));
    }

    [Fact]
    public void A_browser_signs_in_once_and_not_after_the_dialog_has_gone()
    {
        CorvaneUserModel? first = null, second = null;
        CorvaneHttp.OpenGoogleLoginUrl(user => first = user, (_, _) => { });
        CorvaneHttp.OpenGoogleLoginUrl(user => second = user, (_, _) => { });
        // A copy is walked through, since signing in steps the engine, which may open further
        // pages meanwhile.
        foreach (var page in EngineHost.OpenedUrls.ToArray())
            SignInThere(page, "mira");
        Until(() => second != null);
        Assert.Equal("2", second!.boundProviders);
        // 500 steps of 0.02 are ten seconds, time enough for a late answer to reach the first
        // dialog.
        for (var frame = 0; frame < 500; frame++)
        {
            EngineHost.Step(0.02f);
            server.Step();
        }
        Assert.Null(first);
    }

    /// <summary>Nobody fetches them.</summary>
    [Fact]
    public void The_last_thousand_sign_ins_at_a_provider_are_remembered()
    {
        const int most = 1000;
        // Runs to 1000 inclusive, which makes 1001 sign-ins. So number 0 is pushed out and answers
        // 2008, while 1 and 1000 are still known.
        for (var i = 0; i <= most; i++)
        {
            var answer = browser.PostAsync(server.Web.Address + "/api/user/v3/google_pc_login_callback/", new FormUrlEncodedContent([new("state", $"{i}_pc"), new("who", "mira")]));
            // The browser posts directly to the server, so the engine need not be stepped.
            Wait.Until(() => answer.IsCompleted, server.Step);
        }
        Assert.Equal([2008, 0, 0], new[] { 0, 1, most }.Select(i => Do((done, fail) => CorvaneRequest.Post(CorvaneUrl.CheckLoginUrl, new() { ["state"] = $"{i}_pc" }, _ => done(), fail))));
    }

    [Fact]
    public void An_identity_is_linked_to_one_account_and_leaves_it_again()
    {
        Register();
        var (code, user) = Change(CorvaneHttp.BindOldAccount);
        Assert.Equal((0, "2"), (code, user!.boundProviders));
        // Nobody has shown it this time.
        Assert.NotEqual(0, Ask((done, fail) => CorvaneHttp.UnBindOldAccount(CorvaneLoginType.GoogleAccount, "mira", "", done, fail)).Code);
        // Change has the provider's page signed again, which is what the refused attempt above
        // lacked.
        Assert.Equal("", Change(CorvaneHttp.UnBindOldAccount).User!.boundProviders);

        (int Code, CorvaneUserModel? User) Change(Action<CorvaneLoginType, string?, string?, Action<CorvaneUserModel?>, Action<int, string>> change)
        {
            string? who = null;
            CorvaneHttp.GetGoogleId((id, _) => who = id, (_, _) => { });
            // The page opened last belongs to the request just made.
            SignInThere(EngineHost.OpenedUrls[^1], "mira");
            Until(() => who != null);
            return Ask((done, fail) => change(CorvaneLoginType.GoogleAccount, who, "", done, fail));
        }
    }

    [Fact]
    public void Nothing_that_is_kept_or_logged_lets_others_in()
    {
        var log = new List<string>();
        // Held in a variable so that the same delegate can be taken off again.
        Action<LogKind, string, string> listen = (_, message, _) => log.Add(message);
        Application.LogReceivedThreaded += listen;
        var user = Register();
        CorvaneStringUtil.SavePartnerToken(user.userId, "partner-secret");
        Application.LogReceivedThreaded -= listen;
        // Writes the preferences out, so that they are among the files searched below.
        Preferences.Save();
        var files = Directory.GetFiles(Application.PersistentDataPath, "*", SearchOption.AllDirectories).Concat(Directory.GetFiles(kept, "*", SearchOption.AllDirectories)).ToArray();
        // Without any messages or files the search below would pass without having looked at
        // anything.
        Assert.True(log.Count > 0 && files.Length > 2);
        foreach (var text in log.Concat(files.Select(File.ReadAllText)))
            foreach (var secret in (string[])[user.accountToken, Password, "partner-secret"])
                Assert.DoesNotContain(secret, text);
        Assert.Equal("partner-secret", CorvaneStringUtil.LoadPartnerToken(user.userId));
        Assert.Equal("", CorvaneStringUtil.LoadPartnerToken("somebody else"));
    }

    [Fact]
    public void Accounts_outlive_the_server()
    {
        var user = Register();
        // Opened on the same folder while the first server still runs, so the account must already
        // be on disk when registering returns.
        using var next = new LocalServer(new() { Kept = new(kept) });
        Assert.True(next.Accounts.MayPlay(user.userId, user.accountToken));
        Assert.False(next.Accounts.MayPlay(user.userId, "other"));
    }

    [Fact]
    public void A_damaged_record_signs_nobody_in()
    {
        Register();
        File.Delete(Path.Combine(Application.PersistentDataPath, "account.key"));
        Preferences.SetString(CorvaneStringUtil.CorvaneKey("corvane_user_info_key"), "AAAA");
        Assert.Null(CorvanePC.GetCurrentUser());
        // The unreadable record counts as nobody being signed in, and must not hinder a new
        // sign-in.
        Assert.Equal(0, Ask((done, fail) => CorvaneHttp.AccountLogin(Email, Password, done, fail)).Code);
    }

    [Fact]
    public void Pages_redirects_and_silence_are_no_success()
    {
        var user = Register();
        foreach (var answer in new[] { server::VexorServer.Publisher.WebAnswer.Page("<html>We are working on it.</html>"), server::VexorServer.Publisher.WebAnswer.Json(new System.Text.Json.Nodes.JsonObject()), server::VexorServer.Publisher.WebAnswer.Redirect("https://example.com"), server::VexorServer.Publisher.WebAnswer.Of(new byte[2 << 20], "application/json") })
        {
            // Takes the place of the server's own answer for deletion. The cases are a web page,
            // JSON without a result, a redirect and 2 MiB of zeros that call themselves JSON.
            server.Web.Post("/api/user/v3/delete_game_account", _ => answer);
            Assert.NotEqual(0, Do(CorvaneHttp.DeleteRequest));
        }
        PublisherServer.Address = "http://example.com";
        Assert.Equal(-1000, Do(CorvaneHttp.DeleteRequest));
    }

    /// <summary>What the player does on the provider's page.</summary>
    void SignInThere(string page, string who)
    {
        // The page's address carries where to report back and the state that ties the sign-in to
        // the request that opened it.
        var query = System.Web.HttpUtility.ParseQueryString(new Uri(page).Query);
        var answer = browser.PostAsync(query["redirect_uri"], new FormUrlEncodedContent([new("state", query["state"]), new("who", who)]));
        Until(() => answer.IsCompleted);
        Assert.True(answer.Result.IsSuccessStatusCode);
    }

    [Fact]
    public void An_account_takes_its_characters_along()
    {
        var user = Register();
        var other = server.PlayerOf("player1");
        server.PlayerOf(user.userId);
        Assert.Equal(0, Do(CorvaneHttp.DeleteRequest));
        // The whole list is compared: the deleted user's player is gone and the other one has
        // stayed.
        Assert.Equal([other], server.Players);
    }

    [Fact]
    public void Nothing_of_a_deleted_account_is_left_behind()
    {
        var user = Register();
        // The second name is long and partly not ASCII, so it also tests how file names are made
        // and found again.
        foreach (var character in (string[])["Mira", "Mira the second of her name, with a very long one, まやまやまやまや"])
            server.PlayerOf(user.userId, character).Enter(Garden, Garden.Born);
        // Both files must exist before the deletion, or there would be nothing to remove.
        Until(() => Directory.Exists(kept + "/characters") && Directory.GetFiles(kept + "/characters").Length == 2);
        Assert.Equal(0, Do(CorvaneHttp.DeleteRequest));
        var other = server.PlayerOf("player1");
        other.Enter(Garden, Garden.Born);
        // The house must be free again, so that someone else may furnish it.
        Assert.True(Garden.House!.Home.MayFurnish(other));
        Until(() => Directory.GetFiles(kept + "/characters").All(file => file.Contains("player1")));
    }

    server::VexorServer.World.Scene Garden => server.SceneOf(104)!;

    [Theory]
    [InlineData("")]
    [InlineData("nobody")]
    [InlineData("@")]
    [InlineData(null)]
    public void An_address_is_one(string? address) =>
        Assert.NotEqual(0, Do((done, fail) => CorvaneHttp.SendVerifyCode(CorvaneSendCodeType.NewEmailCode, address ?? new string('a', 1000) + "@example.com", done, fail)));

    [Fact]
    public void A_request_that_somebody_has_listened_to_is_good_once()
    {
        server::VexorServer.Publisher.WebRequest? heard = null;
        server.Web.Post("/api/user/v3/passport_verify_code", request =>
        {
            heard = request;
            return server::VexorServer.Publisher.WebAnswer.Refuse(500);
        });
        Do((done, fail) => CorvaneHttp.SendVerifyCode(CorvaneSendCodeType.NewEmailCode, Email, done, fail));
        // Shared by both calls of Read. The first one notes the request in it, and the second
        // finds it there and is refused. The secret must be the one given to the client in the
        // constructor.
        var before = new HeardRequests(TimeProvider.System);
        Assert.NotNull(Read());
        Assert.Throws<Refusal>(Read);

        SignedRequest Read() => new(heard!, "for-tests-only", TimeProvider.System, before);
    }

    /// <summary>Whoever comes by a store gets an account, or brings his own.</summary>
    [Fact]
    public void A_stores_player_has_one_account()
    {
        (int, CorvaneUserModel?) Come() => Ask((done, fail) => CorvaneHttp.ThirdLogin(CorvaneLoginType.SteamAccount, "76", "Mira", done, fail));
        var (code, first) = Come();
        // The second visit must bring the same user id as the first, and the comparison also
        // covers the first visit's code.
        Assert.Equal((0, first!.userId), (code, Come().Item2!.userId));
        // Signs in a second account. Store id 76 already belongs to the first one and cannot be
        // linked to it, while 77 is still free.
        Register();
        Assert.NotEqual(0, Ask((done, fail) => CorvaneHttp.BindOldAccount(CorvaneLoginType.SteamAccount, "76", "Mira", done, fail)).Code);
        Assert.Equal(0, Ask((done, fail) => CorvaneHttp.BindOldAccount(CorvaneLoginType.SteamAccount, "77", "Mira", done, fail)).Code);
    }
}
