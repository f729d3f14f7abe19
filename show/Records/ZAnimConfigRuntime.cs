/*
 * Finds a float setting for the change from one animation state or clip to another, in a table
 * keyed by the origin and then by the target. Both forms of TryGetConfig reduce the origin to a
 * number and meet in TryFind; getHash turns clip names into those numbers.
 */
using System.Text;

namespace Orvex;

// By numbers of states and of clip names.
partial class ZAnimConfigRuntime : IAnimConfig
{
    /// <summary>
    /// Counted in chars, not bytes. Names that differ only after the 125th get the same number
    /// unless KeyConflict tells them apart.
    /// </summary>
    const int LongestName = 125;

    /// <summary>Numbers for clip names whose own would be taken.</summary>
    public static ZAnimConfigKeyConflict? KeyConflict { get; set; }

    public bool TryGetConfig(int fromState, int toState, string toClip, out float config)
    {
        config = -1;
        return fromState != 0 && TryFind(fromState, toState, toClip, ref config);
    }

    public bool TryGetConfig(string fromClip, int toState, string toClip, out float config)
    {
        config = -1;
        return fromClip != "" && TryFind(getHash(fromClip), toState, toClip, ref config);
    }

    /// <summary>From the last byte to the first.</summary>
    public static int getHash(string clip)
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

    bool TryFind(int from, int toState, string toClip, ref float config)
    {
        // The target state goes first; the clip is tried when the state is 0 or has no entry. On
        // failure config keeps the callers' -1.
        if (ConfigDict?.GetValueOrDefault(from) is not { } to || !(toState != 0 && to.TryGetValue(toState, out var fade) || toClip != "" && to.TryGetValue(getHash(toClip), out fade)))
            return false;
        config = fade;
        return true;
    }
}
