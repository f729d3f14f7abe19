using System.Net;
using System.Text;
using System.Text.Json.Nodes;
using System.Web;

namespace VexorServer.Publisher.Accounts;

// Identity providers are pages here: whoever writes a name is that person.
partial class AccountService
{
    const int Apple = 1, Google = 2, Crunchyroll = 5, Steam = 6, Epic = 7, MostKept = 1000;

    /// <summary>Who has signed in with a provider, by what the client knows the sign-in by.</summary>
    readonly OrderedDictionary<string, (int Provider, string Who)> outcomes = [];

    /// <summary>Who has shown it to whom can link it.</summary>
    readonly List<(int Provider, string Who)> proven = [];

    readonly List<string> partnerTokens = [];

    void ServeProviders(WebService web)
    {
        Serve("/google/o/oauth2/v2/auth", "Google", "google_pc_login_callback", Google);
        Serve("/apple/auth/authorize", "Apple", "apple_pc_login_callback", Apple);
        Serve("/crunchyroll/authorize", "Crunchyroll", "crg_pc_login_callback", Crunchyroll);
        web.Post("/crunchyroll/auth/v1/token", RenewPartnerToken);
        web.Post("/attribution/", _ => WebAnswer.Json(new JsonObject()));

        void Serve(string page, string name, string callback, int provider)
        {
            web.Get(page, request => Ask(web, name, callback, request));
            web.Post(Root + callback + "/", request =>
            {
                var form = HttpUtility.ParseQueryString(request.Text);
                if (form["state"] is not { Length: > 0 } state || form["who"]?.Trim() is not { Length: > 0 } who)
                    return WebAnswer.Refuse(400);
                outcomes[state] = (provider, who);
                KeepLast(outcomes);
                return Pages.Show(name, "<p>You are signed in. Go back to the game.</p>");
            });
        }
    }

    /// <summary>Anybody may sign in there without end.</summary>
    static void KeepLast<T>(IList<T> signIns)
    {
        if (signIns.Count > MostKept)
            signIns.RemoveAt(0);
    }

    /// <summary>The browser goes on only to where this server hears of it.</summary>
    static WebAnswer Ask(WebService web, string name, string callback, WebRequest request)
    {
        var (next, state) = (request.Query["redirect_uri"] ?? "", request.Query["state"] ?? "");
        if (!next.StartsWith($"{web.Address}{Root}{callback}/", StringComparison.Ordinal))
            return WebAnswer.Refuse(400);
        return Pages.Show(name, $"""
            <p>This page stands for {name}. Who are you there?</p>
            <form method="post" action="{WebUtility.HtmlEncode(next)}"><input type="hidden" name="state" value="{WebUtility.HtmlEncode(state)}">
            <input name="who" autofocus maxlength="60"><br><button class="main">Sign in</button></form>
            """);
    }

    /// <summary>Stores sign their players in themselves. Here whoever writes a name is that person.</summary>
    JsonObject? LoginByStore(SignedRequest request) =>
        IsStore(request, out var identity) ? SignIn(Own(identity.Provider, identity.Who), request.Device) : throw Refusal.BadRequest;

    static bool IsStore(SignedRequest request, out (int Provider, string Who) identity)
    {
        identity = (int.TryParse(request["thirdPartyType"], out var provider) ? provider : 0, request["thirdPartyUserId"]);
        return identity is (Steam or Epic, { Length: > 0 });
    }

    /// <summary>The account of somebody, who gets one with his first visit.</summary>
    Account Own(int provider, string who)
    {
        if (book.ByProvider(provider, who) is { } known)
            return known;
        var account = book.Add();
        account.Providers.Add(provider, who);
        return account;
    }

    JsonObject? LoginByBrowser(SignedRequest request)
    {
        var (state, (provider, who)) = Outcome(request);
        var user = SignIn(Own(provider, who), state.Split('_')[1]);
        if (provider == Crunchyroll)
            user["crRefreshToken"] = NewPartnerToken();
        return user;
    }

    JsonObject? IdentifyByBrowser(SignedRequest request)
    {
        var (_, (provider, who)) = Outcome(request);
        proven.Remove((provider, who));
        proven.Add((provider, who));
        KeepLast(proven);
        return new() { ["thirdPartyUserId"] = who, ["crRefreshToken"] = provider == Crunchyroll ? NewPartnerToken() : "" };
    }

    JsonObject? Link(SignedRequest request)
    {
        var (account, identity) = (Who(request), Identity(request));
        if (book.ByProvider(identity.Provider, identity.Who) is { } owner && owner != account)
            throw Refusal.IdentityTaken;
        account.Providers[identity.Provider] = identity.Who;
        return Describe(account, request.Token!);
    }

    JsonObject? Unlink(SignedRequest request)
    {
        var (account, identity) = (Who(request), Identity(request));
        if (account.Providers.GetValueOrDefault(identity.Provider) != identity.Who)
            throw Refusal.IdentityTaken;
        if (account.Email == null && account.Providers.Count == 1)
            throw Refusal.LastWay;
        account.Providers.Remove(identity.Provider);
        return Describe(account, request.Token!);
    }

    (int Provider, string Who) Identity(SignedRequest request) => IsStore(request, out var identity) || proven.Remove(identity) ? identity : throw Refusal.NotSignedIn;

    (string State, (int Provider, string Who) Outcome) Outcome(SignedRequest request)
    {
        var state = Uri.UnescapeDataString(request["state"]);
        return outcomes.Remove(state, out var outcome) ? (state, outcome) : throw Refusal.NotYet;
    }

    string NewPartnerToken()
    {
        var token = Secrets.NewToken();
        partnerTokens.Add(Secrets.Digest(token));
        KeepLast(partnerTokens);
        return token;
    }

    /// <summary>Everybody is a member of the partner's.</summary>
    WebAnswer RenewPartnerToken(WebRequest request)
    {
        if (!partnerTokens.Contains(Secrets.Digest(HttpUtility.ParseQueryString(request.Text)["refresh_token"] ?? "")))
            return WebAnswer.Refuse(401);
        var claims = Convert.ToBase64String(Encoding.UTF8.GetBytes("""{"benefits":["cr_premium"]}""")).TrimEnd('=');
        return WebAnswer.Json(new JsonObject { ["access_token"] = $"e30.{claims}.none" });
    }
}
