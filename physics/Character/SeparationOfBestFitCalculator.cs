/*
 * Merges several ways out, each a direction with a distance, into one move. It starts from their
 * plain sum and corrects it along the gradient of the squared errors, until the gradient vanishes
 * or the steps run out. Both spans must be equally long, with unit directions.
 */
namespace Orvex.Physx.Character;

static class SeparationOfBestFitCalculator
{
    const int Steps = 10;

    /// <summary>The way that comes nearest to going each distance in its direction: steepest descent on the squared errors.</summary>
    public static Vector3 GetSeparationOfBestFit(ReadOnlySpan<Vector3> directions, ReadOnlySpan<float> distances)
    {
        // The sum is already exact for directions at right angles, but goes too far where they
        // agree.
        var separation = Vector3.Zero;
        for (var i = 0; i < directions.Length; i++)
            separation += directions[i] * distances[i];
        for (var step = 0; step < Steps; step++)
        {
            var gradient = Vector3.Zero;
            for (var i = 0; i < directions.Length; i++)
                gradient += directions[i] * (Math.Dot(separation, directions[i]) - distances[i]);
            if (Math.IsCircaZero(gradient))
                break;
            gradient = Math.Normalized(gradient);
            float slope = 0, bend = 0;
            for (var i = 0; i < directions.Length; i++)
            {
                var along = Math.Dot(gradient, directions[i]);
                slope += along * (Math.Dot(separation, directions[i]) - distances[i]);
                bend += along * along;
            }
            if (bend < 1e-4f)
                break;
            // This is the lowest point along the gradient. Twice (1,0,0) with distance 1 starts at
            // 2; slope 2 over bend 2 takes off 1, and the next gradient is zero.
            separation -= gradient * (slope / bend);
        }
        return separation;
    }
}
