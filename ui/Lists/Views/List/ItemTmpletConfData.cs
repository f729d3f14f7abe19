namespace Orvex.ZUi;

[Serializable]
public sealed class ItemTmpletConfData : TmpletConfData
{
    /// <summary>The space after each cell.</summary>
    public float mPadding;

    /// <summary>Where the cells stand across the list.</summary>
    public float mStartPosOffset;
}
