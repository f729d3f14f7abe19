/*
 * Plays the publisher's account dialogs from end to end against a server that runs inside the
 * test. The constructor starts a LocalWorld and points the client's static settings at it; each
 * test then opens dialogs, writes and clicks through Dialogs and UiDriver, and steps the world
 * until the expected toast, view or server state appears. The helpers for codes, terms, links and
 * browser answers are shared by the tests. As the client's state is static, the class runs in the
 * RunningGame collection, whose tests don't run in parallel, and Dispose clears up what a test
 * leaves.
 */
extern alias server;

using COM.Corvane.PC;
using COM.Corvane.SDK;
using Engine.Tests;
using Orvex.Core;
using Orvex.SDK;
using Orvex.Utility;
using server::VexorServer;
using VeltEngine;

namespace Client.Tests.Accounts;

/// <summary>An account from its first day to its last, with keys and clicks.</summary>
[Collection(nameof(RunningGame))]
public sealed class AccountDialogTests : IDisposable
{
    /// <summary>
    /// Code has to be the one the world's server sends, because AskForCode waits for a toast that
    /// contains it.
    /// </summary>
    const string Code = "246810", Email = "mira@example.com", Password = "moonlit7", NextPassword = "sunlit77";

    readonly string kept = TestFolder.Make();
    readonly LocalWorld world;
    /// <summary>
    /// The publisher's address from before the test, which Dispose puts back.
    /// </summary>
    readonly string server;
    readonly HttpClient browser = new();
    readonly Dialogs dialogs;

    public AccountDialogTests()
    {
        // The world comes first: the addresses and the key below are read from its running server.
        // It keeps its data in the test's own folder, which a second server can open later.
        world = new(new() { Kept = new(kept) });
        // Has to be read before the next line overwrites it.
        server = PublisherServer.Address;
        PublisherServer.Address = world.Server.Web.Address;
        GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
        CorvaneStringUtil.PasswordKey = world.Server.Accounts.PublicKey;
        dialogs = new(world);
    }

    public void Dispose()
    {
        // Dialogs and the stored user are static and would otherwise meet the next test.
        // AwaitClosed steps the world, so it has to run before the world is disposed.
        CorvaneUIManager.DismissAll();
        CorvaneStringUtil.ClearUser();
        dialogs.AwaitClosed();
        PublisherServer.Address = server;
        browser.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// Looks for a part of the toast, so an error number such as 3112 is enough to recognize a
    /// longer message.
    /// </summary>
    void AwaitToast(string text) => world.StepUntil(() => Dialogs.Toast.Contains(text), $"{text}, not {Dialogs.Toast}");

    void AskForCode(CorvaneUIElement dialog, string cell = "code")
    {
        // Each code cell has its own send button below it, so a dialog with two codes names the
        // cell it means.
        dialogs.Press(dialog, cell + "/send");
        AwaitToast(Code);
        // The toast has to be gone before going on, or the next wait for a text could be met by
        // this old one.
        world.StepUntil(() => Dialogs.Toast == "");
        // The field waits for it.
        UiDriver.Key(KeyCode.A, KeyCode.LeftControl);
        // The typing replaces what stood in the field, because everything was selected just
        // before: a wrong "111111" doesn't stay in front of the code.
        UiDriver.Type(Code);
        Assert.Equal(Code, Dialogs.Field(dialog, cell).text);
    }

    void Submit(CorvaneUIElement dialog)
    {
        // For dialogs that report success and stay open; the caller closes them afterwards.
        dialogs.Press(dialog, "submit");
        AwaitToast(CorvaneLangueUtil.GetLangStr("operate_success"));
        world.StepUntil(() => Dialogs.Toast == "");
    }

    [Fact]
    public void It_is_made_used_changed_and_deleted()
    {
        // A name that the device knew before any account. It must be hidden while the account is
        // signed in and come back after the sign-out.
        LocalUserDataManager.SetString(LocalUserDataManager.LocalUserDataType.Device, "CHARACTER_NAME", "Ada");
        Dialogs.Open();
        // The terms stand before the sign-in only while they are not accepted, which can depend on
        // the tests that ran earlier.
        if (!CorvaneProtocolAlert.IsAccepted)
            AcceptTerms();
        var signIn = dialogs.Await<CorvaneLoginAlert>();
        dialogs.Press(signIn, "register");
        var register = dialogs.Await<CorvaneRegisterAlert>();
        dialogs.Write(register, "email", Email);
        // Both the code and the passwords are wrong at first. The weak password is reported as
        // 3112; once it is good, the same code brings 2002. This fixes the order of the checks.
        dialogs.Write(register, "code", "111111");
        dialogs.Write(register, "password_1", "weak");
        dialogs.Write(register, "password_2", "weak");
        dialogs.Press(register, "submit");
        AwaitToast("3112");
        dialogs.Write(register, "password_1", Password);
        dialogs.Write(register, "password_2", Password);
        // Without this wait the press would happen while the old error is still shown.
        world.StepUntil(() => Dialogs.Toast == "");
        dialogs.Press(register, "submit");
        AwaitToast("2002");
        world.StepUntil(() => Dialogs.Toast == "");
        Register(register);

        // The character from before is not taken over, and not lost either.
        world.StepUntil(() => Views.Text("sign_in/whose") == $"{Email}\nAda comes back when you sign out.");
        // The name field is back to its general hint, so "Ada" is not offered to the new account.
        Assert.Equal("Your character's name", Views.Text("sign_in/box/name/view/hint"));

        // Nothing but this record is there after a restart.
        var account = CorvanePC.GetCurrentUser()!;
        // The game's login must have taken over the very account that the dialogs made.
        Assert.Equal(account.userId, ZLogin.CurrentAccount!.OpenID);
        Assert.False(world.Server.Accounts.MayPlay(account.userId, "player1"));

        Dialogs.Open();
        var center = dialogs.Await<CorvaneAccountCenter>();
        dialogs.Press(center, "linked");
        var links = dialogs.Await<CorvaneLinkThirdCenter>();
        // The first round makes the link and the second removes it, each ending with the label
        // that the button's state must show.
        Link(links, "Linked");
        Link(links, "Link");
        // Leaves the links for the account center below them, which the next line waits for.
        UiDriver.Key(KeyCode.Escape);
        dialogs.Press(dialogs.Await<CorvaneAccountCenter>(), "change_password");
        var change = dialogs.Await<CorvaneChangePassword>();
        AskForCode(change);
        dialogs.Write(change, "password_1", NextPassword);
        dialogs.Write(change, "password_2", NextPassword);
        Submit(change);
        dialogs.Press(change, "close");
        dialogs.Press(dialogs.Await<CorvaneAccountCenter>(), "sign_out");
        dialogs.AwaitClosed();
        // The game's login follows the closed dialogs with a delay, so its end is awaited and not
        // asserted.
        world.StepUntil(() => ZLogin.CurrentAccount == null);
        world.StepUntil(() => Views.Text("sign_in/whose") == "" && Views.Text("sign_in/box/name/view/hint") == "Ada");

        Dialogs.Open();
        signIn = dialogs.Await<CorvaneLoginAlert>();
        dialogs.Write(signIn, "email", Email);
        // The old password must be refused after the change, here with 2001, before the new one is
        // tried in the same dialog.
        dialogs.Write(signIn, "password", Password);
        dialogs.Press(signIn, "login");
        AwaitToast("2001");
        world.StepUntil(() => Dialogs.Toast == "");
        dialogs.Write(signIn, "password", NextPassword);
        UiDriver.Key(KeyCode.Return);
        dialogs.AwaitClosed();
        // Signing in again leads to the same account and doesn't make a second one.
        Assert.Equal(account.userId, CorvanePC.GetCurrentUser()!.userId);

        Dialogs.Open();
        dialogs.Press(dialogs.Await<CorvaneAccountCenter>(), "delete");
        dialogs.Press(dialogs.Await<CorvaneConfirmAlert>(), "confirm");
        // Deleting asks twice with the same kind of dialog. Awaiting the type alone could return
        // the first question again, so the content is compared too; the pattern also demands
        // exactly two elements, the account center and the second question.
        world.StepUntil(() => CorvaneUIManager.Elements is [_, CorvaneConfirmAlert { Extra: var extra }] && (string?)extra["content"] == CorvaneLangueUtil.GetLangStr("second_apply_content"));
        dialogs.Press(dialogs.Await<CorvaneConfirmAlert>(), "confirm");
        dialogs.AwaitClosed();
        Assert.Null(CorvanePC.GetCurrentUser());
        Assert.True(world.Server.Accounts.MayPlay(account.userId, ""));
    }

    /// <summary>With keys alone after the code was sent.</summary>
    void Register(CorvaneRegisterAlert dialog)
    {
        // Leaves the focus in the code field, from which one Tab leads to the first password and
        // another to its repetition. The email has to be written before this method is called.
        AskForCode(dialog);
        for (var field = 0; field < 2; field++)
        {
            UiDriver.Key(KeyCode.Tab);
            UiDriver.Type(Password);
        }
        UiDriver.Key(KeyCode.Return);
        // The dialogs close only if the registration was accepted, so this wait is also the check.
        dialogs.AwaitClosed();
    }

    /// <summary>
    /// Without an end of the server, the running one has to write the account later by itself; with
    /// it, the disposal has to write what is still open.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_that_the_disk_did_not_take_is_kept_once_there_is_room(bool isServerEnding)
    {
        // Nobody may write there.
        var obstacle = Directory.CreateDirectory(Path.Combine(kept, "publisher", "accounts.part"));
        Dialogs.Open();
        if (!CorvaneProtocolAlert.IsAccepted)
            AcceptTerms();
        dialogs.Press(dialogs.Await<CorvaneLoginAlert>(), "register");
        var register = dialogs.Await<CorvaneRegisterAlert>();
        dialogs.Write(register, "email", Email);
        // The registration succeeds for the player although the disk refuses the file: a directory
        // stands where accounts.part would be written.
        Register(register);
        obstacle.Delete();
        if (isServerEnding)
            world.Server.Dispose();
        else
            world.StepUntil(() => File.Exists(Path.Combine(kept, "publisher", "accounts")));
        // A second server on the same folder knows only what reached the disk. It refuses a wrong
        // token for this user, which shows that the account was read back.
        using var next = new LocalServer(new() { Kept = new(kept) });
        Assert.False(next.Accounts.MayPlay(CorvanePC.GetCurrentUser()!.userId, "somebody else's"));
    }

    void AcceptTerms()
    {
        var terms = dialogs.Await<CorvaneProtocolAlert>();
        // Confirming without the two ticks must only bring the hint. The terms stay open, and the
        // same dialog is confirmed again below.
        dialogs.Press(terms, "confirm");
        Assert.Equal(CorvaneLangueUtil.GetLangStr("hint_license"), Dialogs.Toast);
        world.StepUntil(() => Dialogs.Toast == "");
        dialogs.Press(terms, "tick_terms");
        dialogs.Press(terms, "tick_policy");
        dialogs.Press(terms, "confirm");
    }

    /// <summary>Whoever has a link is asked before it goes; then he signs in there in any case.</summary>
    void Link(CorvaneLinkThirdCenter links, string then)
    {
        // AnswerInBrowser waits for exactly one opened page, so pages from earlier rounds have to
        // go first.
        EngineHost.OpenedUrls.Clear();
        dialogs.Press(links, "google/tap");
        // The expected label tells which way it goes: "Link" means that a link exists now and is
        // about to be removed, which brings the question.
        if (then == "Link")
            dialogs.Press(dialogs.Await<CorvaneConfirmAlert>(), "confirm");
        AnswerInBrowser();
        world.StepUntil(() => links.Transform.Find("box/google/state")!.GetComponent<VeltEngine.Sdft.SdfText>()!.text == then);
        world.StepUntil(() => Dialogs.Toast == "");
    }

    /// <summary>
    /// Plays the provider's page: it takes the return address and the state from the opened page's
    /// query and posts them back with a name. The caller has to clear OpenedUrls before the click
    /// that opens the page.
    /// </summary>
    void AnswerInBrowser()
    {
        world.StepUntil(() => EngineHost.OpenedUrls.Count == 1);
        var page = System.Web.HttpUtility.ParseQueryString(new Uri(EngineHost.OpenedUrls[0]).Query);
        var answer = browser.PostAsync(page["redirect_uri"], new FormUrlEncodedContent([new("state", page["state"]), new("who", "mira")]));
        // The world keeps stepping while the post is under way; blocking on the answer would hold
        // up the stepping.
        world.StepUntil(() => answer.IsCompleted);
    }

    [Fact]
    public void Who_moves_and_forgets_his_password_gets_back_in_from_another_device()
    {
        const string newEmail = "mira@example.org";
        // The account is added for "elsewhere", so the sign-in with a password at the end has to
        // pass the device dialog.
        var account = world.Server.Accounts.Add(Email, "elsewhere");
        // A stored user signs in without any dialog, which spares this test the registration.
        CorvaneStringUtil.SaveUser(new() { userId = account.Id, email = Email, accountToken = account.Token, accountType = Orvex.CorvaneAccountType.CorvaneAccount });
        ZLogin.Login(0, false);
        if (!CorvaneProtocolAlert.IsAccepted)
            AcceptTerms();
        world.StepUntil(() => Views.Text("sign_in/whose").StartsWith(Email));
        Dialogs.Open();
        dialogs.Press(dialogs.Await<CorvaneAccountCenter>(), "change_email");
        var change = dialogs.Await<CorvaneChangeEmail>();
        // The change needs two codes, one for each cell. The new address is written before the
        // second is requested.
        AskForCode(change);
        dialogs.Write(change, "email", newEmail);
        AskForCode(change, "new_code");
        Submit(change);
        // Asserted without a wait: the sign-in view must show the new address by the time the
        // success toast has gone.
        Assert.StartsWith(newEmail, Views.Text("sign_in/whose"));
        dialogs.Press(change, "close");
        dialogs.Press(dialogs.Await<CorvaneAccountCenter>(), "sign_out");
        dialogs.AwaitClosed();

        Dialogs.Open();
        dialogs.Press(dialogs.Await<CorvaneLoginAlert>(), "forgot");
        var forgotten = dialogs.Await<CorvaneFindPasswordAlert>();
        // The test writes no email here or in the sign-in that follows, so the dialogs have to
        // bring it along themselves.
        AskForCode(forgotten);
        dialogs.Write(forgotten, "password_1", Password);
        dialogs.Write(forgotten, "password_2", Password);
        Submit(forgotten);
        dialogs.Press(forgotten, "close");
        dialogs.Write(dialogs.Await<CorvaneLoginAlert>(), "password", Password);
        UiDriver.Key(KeyCode.Return);
        var device = dialogs.Await<CorvaneDeviceVerify>();
        AskForCode(device);
        // Submit would wait for a success toast; here the dialogs closing is what shows that the
        // device was accepted.
        dialogs.Press(device, "submit");
        dialogs.AwaitClosed();
        // The id is the old one and only the address has changed.
        Assert.Equal((account.Id, newEmail), (CorvanePC.GetCurrentUser()!.userId, CorvanePC.GetCurrentUser()!.email));
    }

    /// <summary>The account that the dialogs know is the one that enters the world, as long as the server knows it too.</summary>
    [Fact]
    public void A_stored_user_enters_until_his_token_is_no_good()
    {
        var account = world.Server.Accounts.Add("player@example.com", "here");
        CorvaneStringUtil.SaveUser(new() { userId = account.Id, accountToken = account.Token, accountType = Orvex.CorvaneAccountType.CorvaneAccount });
        Enter();
        if (!CorvaneProtocolAlert.IsAccepted)
            AcceptTerms();
        // Having the player on the server is not enough; he must have reached a scene under this
        // account.
        world.StepUntil(() => world.Server.Players.Any(player => player.AccountId == account.Id && player.IsInScene));
        world.SignOut();

        // The same id with a wrong token: the server has to refuse it, and the client must then
        // forget the user in the game's login as well as in the dialogs.
        CorvaneStringUtil.SaveUser(new() { userId = account.Id, accountToken = "stolen" });
        Enter();
        world.StepUntil(() => Views.Text("sign_in/box/state") == "This account is not yours any more. Sign in again.");
        world.StepUntil(() => ZLogin.CurrentAccount == null);
        Assert.Null(CorvanePC.GetCurrentUser());
    }

    [Fact]
    public void Who_comes_by_another_service_reads_its_name()
    {
        Dialogs.Open();
        if (!CorvaneProtocolAlert.IsAccepted)
            AcceptTerms();
        // Makes the count in AnswerInBrowser start from zero for this sign-in.
        EngineHost.OpenedUrls.Clear();
        dialogs.Press(dialogs.Await<CorvaneLoginAlert>(), "providers/google");
        AnswerInBrowser();
        dialogs.AwaitClosed();
        world.StepUntil(() => Views.Text("sign_in/whose").StartsWith("Google"));
    }

    [Fact]
    public void New_terms_come_before_a_stored_user_enters()
    {
        var account = world.Server.Accounts.Add("player@example.com", "here");
        CorvaneStringUtil.SaveUser(new() { userId = account.Id, accountToken = account.Token, accountType = Orvex.CorvaneAccountType.CorvaneAccount });
        // A stored state that differs from the current terms has to bring them up again, even if
        // they were accepted earlier. It must be in place before Enter.
        CorvaneStringUtil.SaveString("protocol_state", "older terms");
        Enter();
        // Closing the terms is a refusal: the view says why, and no player may have reached the
        // server.
        dialogs.Press(dialogs.Await<CorvaneProtocolAlert>(), "close");
        world.StepUntil(() => Views.Text("sign_in/box/state") == "Agree to the terms to play with your account.");
        dialogs.AwaitClosed();
        Assert.Empty(world.Server.Players);

        // The refusal is not final. The same stored user gets in on a second try, once the terms
        // are accepted.
        Enter();
        AcceptTerms();
        world.StepUntil(() => world.Server.Players.Any(player => player.AccountId == account.Id && player.IsInScene));
    }

    void Enter()
    {
        // Needs the sign-in view, which after a sign-out takes some steps to return.
        world.StepUntil(() => Views.Exists("sign_in/box/enter"));
        UiDriver.Click(Views.Find<Orvex.ZUi.ZSdftInputField>("sign_in/box/name"));
        UiDriver.Type("Mira");
        UiDriver.Key(KeyCode.Return);
    }

    [Fact]
    public void Escape_leaves_a_dialog_but_not_a_running_request()
    {
        Dialogs.Open();
        if (!CorvaneProtocolAlert.IsAccepted)
            AcceptTerms();
        dialogs.Press(dialogs.Await<CorvaneLoginAlert>(), "forgot");
        dialogs.Await<CorvaneFindPasswordAlert>();
        // Stands for a running request. Escape must leave the loading view on top and not close
        // the dialog below it.
        CorvaneUIManager.ShowLoading();
        dialogs.Await<CorvaneLoadingView>();
        UiDriver.Key(KeyCode.Escape);
        Assert.IsType<CorvaneLoadingView>(CorvaneUIManager.Elements[^1]);
        // A question that came meanwhile stays.
        var results = new List<int>();
        // The question opens while the loading view is still there, and dismissing that view must
        // take only itself away.
        CorvaneUIManager.ShowUI<CorvaneConfirmAlert>(callback: (code, _) => results.Add(code));
        CorvaneUIManager.DismissLoading();
        dialogs.Await<CorvaneConfirmAlert>();
        UiDriver.Key(KeyCode.Escape);
        // Escape answers the question once, with the result for going back; the next Escape closes
        // the dialog below and uncovers the sign-in.
        Assert.Equal([CorvaneUIManager.RESULT_BACK], results);
        UiDriver.Key(KeyCode.Escape);
        dialogs.Await<CorvaneLoginAlert>();
        CorvaneUIManager.DismissAll();
        CorvaneUIManager.ShowUI<CorvaneSetPaymentAlert>();
        // The new dialog opens right after all others were dismissed. Letting the clock run on
        // gives their closing time to finish, which must not take the new one with it.
        var later = Time.NowDouble + 1;
        world.StepUntil(() => Time.NowDouble > later);
        dialogs.Await<CorvaneSetPaymentAlert>();
        Assert.Single(CorvaneUIManager.Elements);
    }
}
