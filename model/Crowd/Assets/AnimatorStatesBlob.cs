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

    /// <returns>a place in <see cref="states"/>; -1 for none</returns>
    public int IndexOf(uint stateHash) => BinarySearchHelper.BinarySearch<StateBlob, uint>(states.AsSpan(), stateHash);
}
