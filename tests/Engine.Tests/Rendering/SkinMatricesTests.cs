using VeltEngine;

namespace Engine.Tests;

public class SkinMatricesTests
{
    /// <summary>Others come and go, and those who stay change their places in the list.</summary>
    [Fact]
    public void Bones_know_where_they_were()
    {
        Pose(false, (0, 1, -1));
        SkinMatrices.KeepsLast = true;
        Assert.Equal([2, 1], Pose(true, (0, 2, 0)));
        Assert.Equal([8, 8, 3, 2], Pose(true, (0, 8, -1), (1, 3, 0)));
        Assert.Equal([4, 3], Pose(true, (0, 4, 1)));
        SkinMatrices.KeepsLast = false;
        Assert.Equal([5], Pose(false, (0, 5, 0)));

        // One bone each, which has moved so far. Gives that, and how far it was before.
        static float[] Pose(bool keeps, params (int First, float At, int LastFirst)[] bodies)
        {
            var matrices = SkinMatrices.Begin(bodies.Length);
            foreach (var (first, at, lastFirst) in bodies)
            {
                matrices[first] = new(Matrix4x4.Translate(new Vector3(at, 0)));
                SkinMatrices.KeepLast(first, 1, lastFirst);
            }
            Assert.Equal(keeps ? bodies.Length : 0, SkinMatrices.ToLast);
            var all = SkinMatrices.All.ToArray();
            return [.. bodies.SelectMany(body => keeps ? new[] { all[body.First].X.W, all[body.First + SkinMatrices.ToLast].X.W } : [all[body.First].X.W])];
        }
    }
}
