using System.Text;
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>Finds how long a body takes from one animation to another: records have it by numbers of states and of clip names.</summary>
public static class ZAnimConfigUtil
{
    const int UpperStates = 1000, AdditiveStates = 2000, MostConfigs = 3, LongestName = 125;

    /// <summary>Numbers for clip names whose own would be taken.</summary>
    public static ZAnimConfigKeyConflict? KeyConflict { get; set; }

    /// <summary>Seconds, of the last configuration that says something; -1 if none does.</summary>
    public static float GetConfigFade(ReadOnlySpan<ZAnimConfigRuntime?> configs, int fromState, int toState, string fromClip, string toClip)
    {
        for (var i = Math.Min(configs.Length, MostConfigs) - 1; i >= 0; i--)
            if (configs[i]?.ConfigDict is { } config
                && (fromState != 0 && config.TryGetValue(fromState, out var to) && TryFind(to, toState, toClip, out var fade)
                    || fromClip != "" && config.TryGetValue(KeyOf(fromClip), out to) && TryFind(to, toState, toClip, out fade)))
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

    public static int GetStateInt(EAnimBase state) => state == EAnimBase.Count ? 0 : (int)state;
    public static int GetStateInt(EAnimUpper state) => state == EAnimUpper.ENone ? 0 : (int)state + UpperStates;
    public static int GetStateInt(EAnimAddi state) => state == EAnimAddi.ENone ? 0 : (int)state + AdditiveStates;

    static bool TryFind(Dictionary<int, float>? to, int state, string clip, out float fade)
    {
        fade = -1;
        return to != null && (state != 0 && to.TryGetValue(state, out fade) || clip != "" && to.TryGetValue(KeyOf(clip), out fade));
    }

    /// <summary>From the last byte to the first.</summary>
    internal static int KeyOf(string clip)
    {
        if (KeyConflict is { Conflict: { } conflicts } && conflicts.TryGetValue(clip, out var given))
            return given;
        Span<byte> name = stackalloc byte[Encoding.UTF8.GetMaxByteCount(LongestName)];
        name = name[..Encoding.UTF8.GetBytes(clip.AsSpan(0, Math.Min(clip.Length, LongestName)), name)];
        var hash = 5381u;
        for (var i = name.Length - 1; i >= 0; i--)
            hash = hash * 33 + name[i];
        return (int)hash;
    }
}
