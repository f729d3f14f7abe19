/*
 * Declares playback of animator states by name.
 */
#pragma warning disable
namespace VeltEngine;

public sealed class Animator : Behaviour
{
    /// <summary>
    /// Omitting normalizedTime passes negative infinity, which no finite start time can equal.
    /// </summary>
    public void Play(string state, int layer = -1, float normalizedTime = float.NegativeInfinity) => throw null!;
}
