/*
 * Moves its own transform in LateUpdate to the average of its targets' positions, each counted by
 * its weight.
 */
namespace VeltEngine.Camrig;

/// <summary>Stands in the weighted middle of its targets.</summary>
public sealed class CamrigTargetGroup : VeltBehaviour
{
    public Target[] m_Targets = [];

    public void DoUpdate()
    {
        var (sum, weight) = (Vector3.Zero, 0f);
        // Positions 0 and 10 with weights 1 and 3 give 7.5; a missing target or a weight of 0 or
        // less adds nothing.
        foreach (var target in m_Targets)
            if (target.target is { } at && at && target.weight > 0)
                (sum, weight) = (sum + at.Position * target.weight, weight + target.weight);
        // Without any weight the group stays where it was, and nothing is divided by zero.
        if (weight > 0)
            Transform.Position = sum / weight;
    }

    protected override void LateUpdate() => DoUpdate();
}
