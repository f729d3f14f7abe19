namespace Orvex.ZGame;

/// <summary>All sliders. Entries of the lists stand in their order; the first one belongs to none.</summary>
[Serializable]
public sealed class ModifyDataGroupCombine
{
    public List<ModifyDataGroupItem> items = [];

    /// <summary>The category of each slider.</summary>
    public List<int> Belong = [];

    /// <summary>The bones of all sliders, one slider after the other.</summary>
    public List<ModifyDataItem> modifyitems = [];

    /// <summary>How much each slider does for a build, in percent; -1 for as much as the build says.</summary>
    public List<int> L_minValue = [], L_maxValue = [], M_minValue = [], M_maxValue = [], S_minValue = [], S_maxValue = [];

    /// <summary>By how much more it does to the left of the middle, and to the right.</summary>
    public List<Vector2> SectionScale_S_F = [], SectionScale_S_M = [], SectionScale_M_F = [], SectionScale_M_M = [], SectionScale_L_F = [], SectionScale_L_M = [];

    public List<int> WidthsOf(EModeBuild build, bool isWoman) => build switch
    {
        EModeBuild.EBuild_S => isWoman ? S_minValue : S_maxValue,
        EModeBuild.EBuild_M => isWoman ? M_minValue : M_maxValue,
        _ => isWoman ? L_minValue : L_maxValue,
    };

    public List<Vector2> SectionsOf(EModeBuild build, bool isWoman) => build switch
    {
        EModeBuild.EBuild_S => isWoman ? SectionScale_S_F : SectionScale_S_M,
        EModeBuild.EBuild_M => isWoman ? SectionScale_M_F : SectionScale_M_M,
        _ => isWoman ? SectionScale_L_F : SectionScale_L_M,
    };
}
