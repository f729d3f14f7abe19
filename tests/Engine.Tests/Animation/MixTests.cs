/*
 * Checks how blend weights are shared among thresholds on a line and points on a plane; each call
 * fills an array whose entries follow the order of the points.
 */
using VeltEngine.Playback;

namespace Engine.Tests;

public class MixTests
{
    static readonly Vector2[] cross = [new(0, 0), new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    /// <summary>
    /// A number outside the range gives its whole weight to the nearest end.
    /// </summary>
    [Theory]
    [InlineData(0.3f, new[] { 0.7f, 0.3f, 0 })]
    [InlineData(1, new[] { 0, 1f, 0 })]
    [InlineData(5, new[] { 0, 0, 1f })]
    [InlineData(-1, new[] { 1f, 0, 0 })]
    public void Neighbours_share_a_number_by_distance(float parameter, float[] expected)
    {
        var weights = new float[3];
        MixWeights.Linear(parameter, [0, 1, 2], weights);
        AssertClose(expected, weights);
    }

    /// <summary>
    /// At (0.5, 0.5) the centre, right and up points are equally far away, so distance gives each a
    /// third, while direction favours the outer two.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0, new[] { 0.5f, 0.5f, 0, 0, 0 }, new[] { 0.5f, 0.5f, 0, 0, 0 })]
    [InlineData(0.5f, 0.5f, new[] { 0.3333f, 0.3333f, 0.3333f, 0, 0 }, new[] { 0.2265f, 0.3867f, 0.3867f, 0, 0 })]
    [InlineData(0, -1, new[] { 0, 0, 0, 0, 1f }, new[] { 0, 0, 0, 0, 1f })]
    public void Points_share_a_plane_by_distance_or_direction(float x, float y, float[] cartesian, float[] directional)
    {
        var weights = new float[5];
        MixWeights.Cartesian(new(x, y), cross, weights);
        AssertClose(cartesian, weights);
        MixWeights.Directional(new(x, y), cross, weights);
        AssertClose(directional, weights);
    }

    static void AssertClose(float[] expected, float[] weights)
    {
        for (var i = 0; i < expected.Length; i++)
            Assert.Equal(expected[i], weights[i], 3);
    }
}
