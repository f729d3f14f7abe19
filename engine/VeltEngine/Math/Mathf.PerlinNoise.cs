/*
 * Makes gradient noise: each corner of a grid cell gets a slope from a shuffled table, and
 * PerlinNoise blends the four slopes at the point.
 */
namespace VeltEngine;

public static partial class Mathf
{
    static readonly byte[] Shuffled = Shuffle();

    /// <summary>Smooth noise from 0 to 1, one half at whole coordinates, repeating every 256.</summary>
    public static float PerlinNoise(float x, float y)
    {
        float floorX = MathF.Floor(x), floorY = MathF.Floor(y);
        // The mask wraps negative cells too: -1 becomes 255, so the pattern runs on across zero.
        int column = (int)floorX & 255, row = (int)floorY & 255;
        x -= floorX;
        y -= floorY;
        float u = Fade(x), v = Fade(y);
        var near = LerpUnclamped(Slope(column, row, x, y), Slope(column + 1, row, x - 1, y), u);
        var far = LerpUnclamped(Slope(column, row + 1, x, y - 1), Slope(column + 1, row + 1, x - 1, y - 1), u);
        // Every slope is 0 at its own corner, hence one half there.
        return Clamp01((LerpUnclamped(near, far, v) + 1) / 2);
    }

    /// <summary>
    /// Flat at 0 and 1, so neighbouring cells join without a crease.
    /// </summary>
    static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Slope(int column, int row, float x, float y)
    {
        var corner = Shuffled[Shuffled[column & 255] + row & 255];
        // Eight directions, all of length √2.
        return (corner & 7) switch
        {
            0 => x + y, 1 => x - y, 2 => y - x, 3 => -x - y,
            4 => x * 1.4142135f, 5 => -x * 1.4142135f, 6 => y * 1.4142135f, _ => -y * 1.4142135f,
        };
    }

    static byte[] Shuffle()
    {
        var numbers = new byte[256];
        for (var i = 0; i < numbers.Length; i++)
            numbers[i] = (byte)i;
        // The fixed seed gives the same noise in each run.
        new Random(1983).Shuffle(numbers);
        return numbers;
    }
}
