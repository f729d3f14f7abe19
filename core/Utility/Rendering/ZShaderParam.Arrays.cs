/*
 * Turns groups of names into arrays of ids once, when the class is initialized, so that callers
 * pick an entry by its position. Ids takes listed names, while Numbered and TexturesOf build
 * theirs from a pattern. A name put in the middle of a group shifts the index of those after it.
 */
namespace Orvex.Utility;

/// <summary>Values of the same kind, in the order of the texture or colour that they belong to.</summary>
partial class ZShaderParam
{
    /// <summary>
    /// Stays above the arrays built from it: static fields are initialized in the order of the
    /// text, and a null here would make the class fail to initialize.
    /// </summary>
    static readonly string[] Channels = ["Red", "Green", "Blue", "Black"];

    public static readonly int[] Normal_Tex = Ids("_Tex0", "_Tex1", "_Tex2", "_Tex3", "_Tex4");
    public static readonly int[] Human_Tex = TexturesOf(2);
    public static readonly int[] HEAD_Tex = TexturesOf(6);
    public static readonly int[] Main_Color = Numbered("_MainColor_", 10);
    public static readonly int[] Face_Tex = Ids("_Tex3_d", "_Tex1_d", "_Tex1_id", "_Feature0", "_Feature1", "_Feature2", "_Feature3", "_Feature4");
    public static readonly int[] Feature_Color = Numbered("_MainColor_Feature", 5);
    /// <summary>
    /// Runs from Black to Red, the reverse of Channels, so an index into one does not fit the
    /// other.
    /// </summary>
    public static readonly int[] LEyeArrColor = Ids("_BaseColor_Black_1", "_BaseColor_Blue_1", "_BaseColor_Green_1", "_BaseColor_Red_1");
    public static readonly int[] REyeArrColor = Ids("_BaseColor_Black_R", "_BaseColor_Blue_R", "_BaseColor_Green_R", "_BaseColor_Red_R");
    public static readonly int[] CreatureSHA = Ids("_creautre_SHAr", "_creautre_SHAg", "_creautre_SHAb");
    public static readonly int[] CreatureSHB = Ids("_creautre_SHBr", "_creautre_SHBg", "_creautre_SHBb");

    /// <summary>
    /// The index is part * 4 + channel: "_BaseColor_Blue_2" is at 2 * 4 + 2 = 10.
    /// </summary>
    public static readonly int[] Base_Color = [.. from part in Enumerable.Range(0, 10) from channel in Channels select Id($"_BaseColor_{channel}_{part}")];
    public static readonly int[] Base_ColorIntensity = [.. Channels.Select(channel => Id($"_BaseColor_{channel}_0_Intensity"))];
    public static readonly int[] Base_ColorAlpha = [.. Channels.Select(channel => Id($"_BaseColor_{channel}_Alpha"))];
    public static readonly int[] Base_ColorIntensityGroup = Numbered("_BaseIntensityGroup_", 8);

    static int[] Ids(params string[] names) => Array.ConvertAll(names, Id);
    static int[] Numbered(string name, int count) => [.. Enumerable.Range(0, count).Select(i => Id(name + i))];
    /// <summary>
    /// The index is part * 3 + kind: "_Tex1_di" is at 1 * 3 + 1 = 4.
    /// </summary>
    static int[] TexturesOf(int parts) => [.. from part in Enumerable.Range(0, parts) from kind in (string[])["d", "di", "id"] select Id($"_Tex{part}_{kind}")];
}
