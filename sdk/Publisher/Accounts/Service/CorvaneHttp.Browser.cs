using System.Text.Json.Nodes;
using Orvex;
using VeltEngine;

namespace COM.Corvane.PC;

// Identity providers ask in the player's browser and tell the account server, which is asked for the outcome.
partial class CorvaneHttp
{
    const int MostQuestions = 21, TimedOut = -3;
    const float BetweenQuestions = 3, PageLoads = 4, ApplePageLoads = 7;

    // Each sign-in has a number: one that was left behind must not sign anybody in.
    static int run;

    public static void OpenGoogleLoginUrl(Action<CorvaneUserModel?> success, Action<int, string> fail) => SignIn(OpenGoogleUrl(), PageLoads, success, fail);
    public static void OpenAppleLoginUrl(Action<CorvaneUserModel?> success, Action<int, string> fail) => SignIn(OpenAppleUrl(), ApplePageLoads, success, fail);
    public static void OpenCrunchyRollLoginUrl(Action<CorvaneUserModel?> success, Action<int, string> fail) => SignIn(OpenCrUrl(), PageLoads, success, fail);

    // These tell who the player is there, and the partner's token if there is one.
    public static void GetGoogleId(Action<string, string> success, Action<int, string> fail) => Identify(OpenGoogleUrl(), PageLoads, success, fail);
    public static void GetAppleId(Action<string, string> success, Action<int, string> fail) => Identify(OpenAppleUrl(), ApplePageLoads, success, fail);
    public static void GetCrId(Action<string, string> success, Action<int, string> fail) => Identify(OpenCrUrl(), PageLoads, success, fail);

    /// <summary>Ends all sign-ins that wait for a browser, without a word.</summary>
    public static void StopLoop() => run++;

    static void SignIn(string? state, float wait, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        Wait(state, wait, (found, again) => PostForUser(CorvaneUrl.CheckLoginUrl, [new("state", state)], user => found(() => success(user)), (_, _) => again()), fail);

    static void Identify(string? state, float wait, Action<string, string> success, Action<int, string> fail) =>
        Wait(state, wait, (found, again) => CorvaneRequest.Post(CorvaneUrl.CheckThirdIdUrl, new JsonObject { ["state"] = state },
            answer => found(() => success(answer.GetValue("thirdPartyUserId"), answer.GetValue("crRefreshToken"))), (_, _) => again()), fail);

    static void Wait(string? state, float wait, Action<Action<Action>, Action> ask, Action<int, string> fail)
    {
        if (state == null)
            return;
        var (own, questions) = (++run, 0);
        CorvaneRequest.Delay(wait, Ask);

        void Ask()
        {
            if (own != run)
                return;
            if (questions++ == MostQuestions)
                fail(TimedOut, "Check Login Timeout.");
            else
                ask(Tell, () => CorvaneRequest.Delay(BetweenQuestions, Ask));
        }

        void Tell(Action outcome)
        {
            if (own == run)
                outcome();
        }
    }

    static string? OpenGoogleUrl() => Open(CorvaneLoginType.GoogleAccount, CorvaneInitParam.GetParam()?.googleClientId, CorvaneUrl.GoogleRedirectUrl, "Google 登录失败，未配置 googleClientId。",
        (id, redirect, state) => $"{CorvaneUrl.GoogleHost}/o/oauth2/v2/auth?client_id={id}&redirect_uri={redirect}&response_type=code&scope={Escape("openid email profile")}&state={state}");

    static string? OpenAppleUrl() => Open(CorvaneLoginType.AppleAccount, CorvaneInitParam.GetParam()?.appleServiceId, CorvaneUrl.AppleRedirectUrl,
        "appleServiceId is empty. Please check your initialization parameters.",
        (id, redirect, state) => $"{CorvaneUrl.AppleHost}/auth/authorize?client_id={Escape(id)}&redirect_uri={redirect}&response_type={Escape("code id_token")}&response_mode=form_post&scope={Escape("name email")}&state={state}");

    static string? OpenCrUrl() => Open(CorvaneLoginType.CRAccount, CorvaneInitParam.GetParam()?.crClientId, CorvaneUrl.CRRedirectUrl, "CrunchyRoll登录失败，未配置crClientId",
        (id, redirect, state) => $"{CorvaneUrl.CR_Host}/authorize?client_id={id}&redirect_uri={redirect}&response_type=code&scope=offline_access&state={state}");

    /// <returns>What the server knows this sign-in by; null without an id for the provider.</returns>
    static string? Open(CorvaneLoginType type, string? clientId, string redirect, string problem, Func<string, string, string, string> address)
    {
        if (CorvaneStringUtil.IsEmpty(clientId))
        {
            CorvaneDeviceUtil.LogError(problem);
            return null;
        }
        var param = CorvaneInitParam.GetParam()!;
        var state = Escape($"{(int)type}_{CorvaneDeviceUtil.GetDID()}_{CorvaneStringUtil.GetUUID()}");
        Application.OpenUrl(address(clientId!, Escape(string.Format(redirect, CorvaneUrl.GetHost(), param.appKey, param.appChannelKey)), state));
        return state;
    }

    static string Escape(string text) => Uri.EscapeDataString(text);
}
