/*
 * Switches the low-health look of the picture on and off. UpdateWeather compares the share of
 * health left with a configured percentage and calls the environment only when the answer differs
 * from the remembered one.
 */
using DAraz.Interface;
using Halvor;
using Halvor.Rendering;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The picture warns a player who is badly hurt.</summary>
public sealed class PlayerEnvComp : ZComponent, ISceneLifecycle
{
    bool isUpdateEnv_;

    public override void OnCreate() => isUpdateEnv_ = false;

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) => UpdateWeather();

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    /// <summary>
    /// Only the memory is cleared, so that entering the next scene sets the look again if the
    /// player is still hurt.
    /// </summary>
    public void OnLeaveScene() => isUpdateEnv_ = false;

    /// <summary>Whenever the health has changed.</summary>
    public void UpdateWeather()
    {
        var (health, most) = (Host.GetAttr<long>(EAttrType.AttrHp), Host.GetAttr<long>(EAttrType.AttrMaxHp));
        // Zero health does not count as hurt. The cast avoids whole-number division: 150 of 1000
        // gives 15, not 0. A maximum of 0 gives infinity, which is never below the limit.
        var isHurt = health >= 1 && (float)health / most * 100 < ZGlobalMgr<Global>.Instance.ResidualBloodPer;
        if (isHurt == isUpdateEnv_)
            return;
        isUpdateEnv_ = isHurt;
        if (isHurt)
            FarshoreEnvInterface.instance?.SetUpdateLowBloodVolumeWeather();
        else
            FarshoreEnvInterface.instance?.ClearUpdateLowBloodVolumeWeather();
    }
}
