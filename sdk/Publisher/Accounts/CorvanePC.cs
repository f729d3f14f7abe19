using COM.Corvane.SDK;
using Orvex;
using VeltEngine.Platform;

namespace COM.Corvane.PC;

/// <summary>The publisher's accounts on desktops, where no library brings screens for them.</summary>
public static class CorvanePC
{
    static bool isStarted;

    /// <summary>Null while nobody is signed in.</summary>
    public static CorvaneUserModel? GetCurrentUser() => CorvaneStringUtil.LoadUser();

    public static void Logout() => CorvanePCImpl.GetInstance().Logout();

    /// <summary>Where the player signs in, or sees to his account. First come the terms, until he has accepted their present form.</summary>
    public static void Open(CorvanePCCallback callback)
    {
        CorvaneHttp.pcCallback = callback;
        CorvaneLangueUtil.FollowGame();
        if (CorvaneProtocolAlert.IsAccepted)
        {
            Start();
            ShowAccount();
        }
        else
            ShowTerms(ShowAccount, null);
    }

    /// <summary>Before he plays, a stored user agrees to the terms in their present form.</summary>
    internal static void Enter(CorvanePCCallback callback, Action accepted, Action declined)
    {
        CorvaneHttp.pcCallback = callback;
        if (DesktopPublisher.IsAccountGiven || GetCurrentUser() == null || CorvaneProtocolAlert.IsAccepted)
        {
            accepted();
            return;
        }
        CorvaneLangueUtil.FollowGame();
        ShowTerms(accepted, declined);
    }

    /// <summary>Signs the stored user in as a dialog would. False when there is none.</summary>
    internal static bool SignInAgain(CorvanePCCallback callback)
    {
        CorvaneHttp.pcCallback = callback;
        if (GetCurrentUser() is not { } user)
            return false;
        if (CorvaneProtocolAlert.IsAccepted)
            Start();
        CorvaneHttp.SaveToLocalAndCallback(user, (CorvaneLoginType)user.currentLoginType, CorvaneCloseType.None, true);
        return true;
    }

    static void Start()
    {
        if (!isStarted)
            CorvanePCImpl.GetInstance().InitSuccess();
        isStarted = true;
    }

    static void ShowTerms(Action accepted, Action? declined)
    {
        // The dialog does that.
        isStarted = true;
        CorvaneUIManager.ShowUI<CorvaneProtocolAlert>(new() { ["callback"] = accepted }, (_, _) => declined?.Invoke());
    }

    static void ShowAccount()
    {
        if (GetCurrentUser() is not { } user)
            CorvaneUIManager.ShowUI<CorvaneLoginAlert>();
        else if (user.IsCorvaneAccount())
            CorvaneUIManager.ShowUI<CorvaneAccountCenter>();
        else
            CorvaneUIManager.ShowUI<CorvaneThirdCenter>();
    }
}
