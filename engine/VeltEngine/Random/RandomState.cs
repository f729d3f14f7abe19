/*
 * Four words of generator state; assigning the struct copies them, so EngineRandom.State can be
 * saved and restored.
 */
namespace VeltEngine;

public struct RandomState
{
    public int S0, S1, S2, S3;
}
