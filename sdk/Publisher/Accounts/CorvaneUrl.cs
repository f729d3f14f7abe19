using COM.Corvane.SDK;

namespace COM.Corvane.PC;

/// <summary>What the account server answers. Paths lie below <see cref="GetHost"/>; hosts are settings.</summary>
static class CorvaneUrl
{
    const string User = "/api/user/v3/", Payment = "/api/payment/v1/";

    public const string CorvaneLogin = User + "passport_login", CorvaneRegister = User + "passport_register";
    public const string CorvaneGetVerifyCode = User + "passport_verify_code", CorvaneGetVerifyCodeWithToken = User + "get_verify_code_with_token";
    public const string CheckNewDevice = User + "confirm_verify_code";
    public const string ResetEmail = User + "reset_email", ResetPwd = User + "passport_reset_password", CorvaneUpdatePwd = User + "passport_forget_password";
    public const string LinkCorvaneAccount = User + "upgrade_to_corvane_account", DeleteAccount = User + "delete_game_account";
    public const string ThirdLogin = User + "sns_login";
    public const string CorvaneBindToExistAccount = User + "bind-provider", CorvaneUnBindToExistAccount = User + "unbind-provider";
    public const string CheckLoginUrl = User + "pc_oauth_loop_login", CheckThirdIdUrl = User + "pc_oauth_loop_provider";

    // For stores and guests, which have no dialogs here.
    public const string CorvaneCheckSteamLogin = User + "steam/check_steam_user", CorvaneCheckEpicLogin = User + "epic/check_epic_user";
    public const string CorvaneGuestLogin = User + "guest_login", CorvaneTokenAutoLogin = User + "account_login", SyncRoleInfo = User + "sync_game_role";
    public const string CreateSteamOrder = Payment + "launch_steam_ingame_flow", CheckSteamOrder = Payment + "query_steam_order";
    public const string CreateEpicOrder = Payment + "launch_epic_flow", QueryEpicOrder = Payment + "query_epic_order";
    public const string CreateNativePcOrder = Payment + "launch_native_pc_flow", PayFail = "/api/payment/v3/order_pay_failed";

    /// <summary>Where identity providers send the browser: host, key of the application and of its channel.</summary>
    public const string AppleRedirectUrl = "{0}" + User + "apple_pc_login_callback/app_key/{1}/app_channel_key/{2}",
        GoogleRedirectUrl = "{0}" + User + "google_pc_login_callback/app_key/{1}/app_channel_key/{2}",
        CRRedirectUrl = "{0}" + User + "crg_pc_login_callback/app_key/{1}/app_channel_key/{2}";

    public static string Test_Host => PublisherServer.Find("TestServer");
    public static string Corvane_Host => PublisherServer.Address;
    public static string CR_Host => PublisherServer.Find("Crunchyroll");

    public static string GoogleHost => PublisherServer.Find("Google");
    public static string AppleHost => PublisherServer.Find("Apple");
    public static string CRRefreshTokenUrl_CR => CR_Host + "/auth/v1/token";
    public static string AttributionHost => PublisherServer.Find("Attribution");

    public static string GetHost() => CorvaneInitParam.GetParam()?.environment == "test" ? Test_Host : Corvane_Host;
}
