using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>What bodies play in each of their states.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct AnimatorStatesBlob
{
    public Hash128 hash;

    /// <summary>By their hashes, which grow.</summary>
    public BlobArray<StateBlob> states;

    /// <summary>It can be searched, and no state has more clips than can be mixed.</summary>
    public bool IsSound()
    {
        var all = states.AsSpan();
        for (var i = 0; i < all.Length; i++)
            if (all[i].hash == 0 || i > 0 && all[i].hash <= all[i - 1].hash || all[i].motion.childMotions.Length > FixedPtrArray256<AnimationClipBlob>.Capacity)
                return false;
        return true;
    }

    /// <returns>a place in <see cref="states"/>; -1 for none</returns>
    public int IndexOf(uint stateHash) => BinarySearchHelper.BinarySearch<StateBlob, uint>(states.AsSpan(), stateHash);
}
