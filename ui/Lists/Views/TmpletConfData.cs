namespace Orvex.ZUi;

/// <summary>One kind of cells that a view may show; scripts ask for them by the name of the template.</summary>
[Serializable]
public abstract class TmpletConfData
{
    public Scenode? mItemTmplet;

    /// <summary>So many cells are there before they are needed.</summary>
    public int mInitCreateCount;
}
