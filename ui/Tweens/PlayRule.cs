namespace Orvex.ZUi;

/// <summary>When the members of a group get their turns.</summary>
[Serializable]
public struct PlayRule
{
    /// <summary>The number counts rows of the grid.</summary>
    public bool IsGroupByLine;
    public int GroupMemberNum;

    // In seconds.
    public float GroupPlayDelta, BeforeStartDelay;
}
