/*
 * Finds the fade time between two animations by asking a short list of configurations from the
 * last to the first. GetStates takes the last and the current state of one layer and flattens them
 * with GetStateInt into numbers that do not clash between layers. GetConfigFade takes such numbers
 * together with the clip names.
 */
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>Finds how long a body takes from one animation to another.</summary>
public static class ZAnimConfigUtil
{
    /// <summary>
    /// The offsets keep upper and additive states apart from base states in one number space, where
    /// 0 stands for no state. Configurations after the third are not asked.
    /// </summary>
    const int UpperStates = 1000, AdditiveStates = 2000, MostConfigs = 3;

    /// <summary>Seconds, of the last configuration that says something; -1 if none does.</summary>
    public static float GetConfigFade(ReadOnlySpan<IAnimConfig?> configs, int fromState, int toState, string fromClip, string toClip)
    {
        // Later configurations win, and null ones are passed over. Within one configuration the
        // pair of states is tried before the name of the clip that is left.
        for (var i = Math.Min(configs.Length, MostConfigs) - 1; i >= 0; i--)
            if (configs[i] is { } config && (config.TryGetConfig(fromState, toState, toClip, out var fade) || config.TryGetConfig(fromClip, toState, toClip, out fade)))
                return fade;
        return -1;
    }

    public static (int From, int To) GetStates(EAnimLayer layer, in ZControllerState state) => layer switch
    {
        EAnimLayer.BaseLayer => (GetStateInt(state.baseStateEnumLast), GetStateInt(state.baseStateEnum)),
        EAnimLayer.UpperLayer => (GetStateInt(state.upperStateEnumLast), GetStateInt(state.upperStateEnum)),
        EAnimLayer.AdditiveLayer => (GetStateInt(state.addiStateEnumLast), GetStateInt(state.addiStateEnum)),
        _ => default,
    };

    /// <summary>
    /// A base state keeps its own value, while a value of 5 becomes 1005 on the upper layer and
    /// 2005 on the additive one.
    /// </summary>
    public static int GetStateInt(EAnimBase state) => state == EAnimBase.Count ? 0 : (int)state;
    public static int GetStateInt(EAnimUpper state) => state == EAnimUpper.ENone ? 0 : (int)state + UpperStates;
    public static int GetStateInt(EAnimAddi state) => state == EAnimAddi.ENone ? 0 : (int)state + AdditiveStates;
}
