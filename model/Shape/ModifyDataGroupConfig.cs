using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The sliders that shape bodies. In each pair of numbers the first is for women, the second for men.</summary>
public sealed class ModifyDataGroupConfig : DataAsset
{
    /// <summary>How much sliders do that say nothing themselves, in percent, for small, usual and large builds.</summary>
    public float S_Min_Vlue, S_Max_Vlue = 40, M_Min_Vlue = 30, M_Max_Vlue = 70, L_Min_Vlue = 60, L_Max_Vlue = 100;

    public ModifyDataGroupCombine PinchData = new();
    public List<ModifyDataGroupPinchValue> PinchValue = [];

    public float WidthOf(EModeBuild build, bool isWoman) => build switch
    {
        EModeBuild.EBuild_S => isWoman ? S_Min_Vlue : S_Max_Vlue,
        EModeBuild.EBuild_M => isWoman ? M_Min_Vlue : M_Max_Vlue,
        _ => isWoman ? L_Min_Vlue : L_Max_Vlue,
    };
}
