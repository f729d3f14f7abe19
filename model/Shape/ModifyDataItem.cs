namespace Orvex.ZGame;

/// <summary>One axis of a bone that a slider grows and shrinks.</summary>
[Serializable]
public sealed class ModifyDataItem
{
    public string name = "", parentName = "";
    public EPinchModifyType type;

    /// <summary>By how much.</summary>
    public float section;

    /// <summary>The bone keeps its size when the same slider changes its parent.</summary>
    public bool NotInheritFather;
}
