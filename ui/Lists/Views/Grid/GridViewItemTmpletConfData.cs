/*
 * Gives the grid's template list a serializable type, adding nothing to TmpletConfData.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class GridViewItemTmpletConfData : TmpletConfData;
