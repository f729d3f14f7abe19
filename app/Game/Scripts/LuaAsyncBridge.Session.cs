using Orvex.Core;

namespace Orvex;

partial class LuaAsyncBridge
{
    const int LoginScene = 1;

    public static void Login() => Game.Instance.OnLogin();

    /// <summary>Leads back to the scene of the sign-in.</summary>
    public static void Logout()
    {
        Game.Instance.OnLogout();
        // Somebody may leave while the way into the world has just begun.
        if (SceneSwitchController.Instance.IsSwitching || (SceneMgr.Instance.SceneId, SceneMgr.Instance.ToSceneId) != (LoginScene, 0))
            SceneSwitchController.Instance.StartLocalSwitchWorkFlow(LoginScene).Forget();
    }

    public static void CharEnter(long charId) => Game.Instance.OnCharEnter();

    public static void CharExit() => Game.Instance.OnCharExit();
}
