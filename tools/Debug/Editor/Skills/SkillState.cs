namespace Magic;

/// <summary>The timeline of a skill that is edited.</summary>
public sealed class SkillState : IComparable<SkillState>
{
    public int index;
    public bool isEdit;
    public string skillName = "", fullName = "";
    public double startTime;
    public string assetPath = "";

    public int CompareTo(SkillState? other) => index.CompareTo(EditorOrder.Existing(other).index);
}
