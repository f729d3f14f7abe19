/*
 * Passes the steps of sign-in, character and scene on to the rest of the game. The managers hear
 * of each first, through the drivers, and the published message follows. Login, logout and the
 * coming and going of a character are also fired as world events in between; scene steps are not.
 */
using Orvex.Utility;
using Orvex.ZGame;

namespace Orvex.Core;

partial class Game
{
    public void OnLogin()
    {
        // Set before the managers are told, so that they already read the new state in their
        // OnLogin.
        GameContext.IsGameEntered = true;
        drivers_.OnLogin();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.Login);
        Publish(new LoginEvent());
    }

    public void OnLogout()
    {
        GameContext.IsGameEntered = false;
        drivers_.OnLogout();
        // Only after the managers' OnLogout, which may still use the account's data.
        LocalUserDataManager.UnInitAccountLocalUserData();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.Logout);
        Publish(new LogoutEvent());
    }

    public void OnCharEnter()
    {
        drivers_.OnCharEnter();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.CharEnter);
        Publish(new CharEnterEvent());
    }

    public void OnCharExit()
    {
        drivers_.OnCharExit();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.CharExit);
        Publish(new CharExitEvent());
    }

    public void OnClientEnterScene(int sceneId)
    {
        drivers_.OnClientEnterScene(sceneId);
        Publish(new OnClientEnterSceneEvent(sceneId));
    }

    public void OnEnterScene(int sceneId)
    {
        drivers_.OnEnterScene(sceneId);
        Publish(new OnEnterSceneEvent(sceneId));
    }

    public void OnAfterEnterScene(int sceneId)
    {
        drivers_.OnAfterEnterScene(sceneId);
        Publish(new OnAfterEnterSceneEvent(sceneId));
    }

    public void OnLeaveScene()
    {
        drivers_.OnLeaveScene();
        Publish(new OnLeaveSceneEvent());
        // Saved last, so that what managers change while leaving is kept too.
        LocalUserDataManager.Save();
    }

    public void OnEndSwitchScene()
    {
        drivers_.OnEndSwitchScene();
        Publish(new OnEndSwitchSceneEvent());
    }
}
