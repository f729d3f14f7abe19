/*
 * Two static shortcuts for debug commands: one starts a local scene switch without awaiting it,
 * the other sets GameContext.FrameRate.
 */
using Orvex.Core;

namespace Orvex.Utility.Command;

public sealed class CommonCommand
{
    /// <summary>Goes there without a server.</summary>
    public static void LoadSceneAsync(int sceneId) => SceneSwitchController.Instance.StartLocalSwitchWorkFlow(sceneId).Forget();

    public static void SetFrameRate(int target) => GameContext.FrameRate = target;
}
