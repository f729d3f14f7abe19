/*
 * Bends a chain of bones until its tip comes to a goal, or blends a single bone towards a given
 * place and turn. Reach lists the chain from tip to root, lets Solve shift bare points while bone
 * lengths stay, then turns the real bones to match. All of it is reckoned in the space of the
 * body.
 */
namespace Orvex.ZGame;

/// <summary>Bones that go where something else is.</summary>
static class RigChains
{
    const float Nothing = 1e-7f;
    /// <summary>
    /// A chain of 64 bones still works; at a 65th Reach gives up and leaves the pose untouched.
    /// </summary>
    const int Longest = 64;

    /// <param name="goal">seen from the body</param>
    public static void Reach(in AnimationDynamicboneStream pose, in FABRIKComponent chain, Vector3 goal)
    {
        if (chain.weight <= Nothing)
            return;
        Span<int> bones = stackalloc int[Longest];
        var count = 0;
        for (var bone = chain.tip; ; bone = pose.Rig.bones[bone].parentBoneIndex)
        {
            // A tip that does not hang on the root leads nowhere.
            if (bone < 0 || count == Longest)
                return;
            bones[count++] = bone;
            if (bone == chain.root)
                break;
        }
        Span<Vector3> places = stackalloc Vector3[count], ways = stackalloc Vector3[count];
        Span<float> lengths = stackalloc float[count];
        for (var i = 0; i < count; i++)
            places[i] = pose[bones[i]];
        // Solve overwrites the places, so the old directions are kept here to measure the turns
        // against.
        for (var i = 0; i < count - 1; i++)
            (lengths[i], ways[i]) = ((places[i + 1] - places[i]).Length, (places[i + 1] - places[i]).Normalized);
        if (!Solve(places, lengths, goal, chain.numIterations, chain.threshold))
            return;
        var last = Quaternion.Identity;
        for (var i = count - 1; i > 0; i--)
        {
            // The weight counts squared in the turn below: 0.5 gives a quarter of it.
            var turn = Quaternion.FromToRotation(ways[i - 1], (places[i] - places[i - 1]).Normalized);
            // The bones above have taken it along already.
            pose.Turn(bones[i], Quaternion.Slerp(Quaternion.Identity, turn * Quaternion.Inverse(last), chain.weight * chain.weight));
            last = turn;
        }
    }

    /// <param name="target">seen from the body</param>
    public static void Lead(in AnimationDynamicboneStream pose, in OverrideTransformIKComponent to, in Matrix4x4 target) =>
        pose.SetWorldPose(to.bone, Vector3.Lerp(pose[to.bone], target.GetColumn(3), to.positionWeight), Quaternion.Slerp(pose.TurnOf(to.bone), target.Rotation, to.rotationWeight));

    /// <param name="places">from the tip to the root</param>
    /// <returns>false when the tip was there already</returns>
    static bool Solve(Span<Vector3> places, ReadOnlySpan<float> lengths, Vector3 goal, int iterations, float threshold)
    {
        var origin = places[^1];
        for (var round = 0; round < iterations; round++)
        {
            // The threshold is a squared distance: 0.01 stops within 0.1 of the goal.
            if ((goal - places[0]).SquaredLength <= threshold)
                return round != 0;
            places[0] = goal;
            for (var i = 0; i < places.Length - 1; i++)
                places[i + 1] = places[i] + (places[i + 1] - places[i]).Normalized * lengths[i];
            // The first pass dragged the root off; it goes back, and the second pass lays the
            // lengths out from there.
            places[^1] = origin;
            for (var i = places.Length - 2; i >= 0; i--)
                places[i] = places[i + 1] + (places[i] - places[i + 1]).Normalized * lengths[i];
        }
        return true;
    }
}
