namespace Halvor.Rendering;

/// <summary>Numbers of 0 to below 1, the same for the same seed everywhere.</summary>
struct PlantRandom(uint seed)
{
    uint state = seed;

    public float Next()
    {
        state += 0x9E3779B9;
        var z = (state ^ (state >> 16)) * 0x21F0AAAD;
        z = (z ^ (z >> 15)) * 0x735A2D97;
        return ((z ^ (z >> 15)) >> 8) * (1f / (1 << 24));
    }
}
