namespace Orvex.ZInput;

/// <summary>How the device library groups its keys.</summary>
public static class InputixCategoryConst
{
    public const int Default = 0, Player = 1, UI = 2, Cutscene = 14, UISystem = 16, TakePhotoCommon = 18, Expression = 21, Fishing = 22;

    public static readonly HashSet<int> AllCategorySet = [Default, Player, UI];
}
