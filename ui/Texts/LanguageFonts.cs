using VeltEngine.Sdft;
using ZResource;

namespace Orvex.ZUi;

/// <summary>What the texts of one language are drawn with: a font, another for the characters that it lacks, and the looks of the first.</summary>
sealed class LanguageFonts
{
    const string Folder = "ui/sdft/";

    /// <summary>Outlines and shades that views use.</summary>
    static readonly string[] materialSuffixNameList =
    [
        "award_green", "com_black", "fish", "fish_bait", "fish_catch", "outlie_house", "outline", "outline_2", "outline_hero", "outline_season",
        "trading_black", "underlay", "underlay_2", "underlay_3", "underlay_bag_pc",
    ];

    readonly Dictionary<string, Material?> materials = [];
    FontAsset? common, dynamic;

    public FontAsset? Common => common;
    public FontAsset? Dynamic => dynamic;

    /// <param name="script">The end of the fonts' names: sc, tc or jp.</param>
    public static async VeltTask<LanguageFonts> Load(string script, ZCancelSource source)
    {
        var fonts = new LanguageFonts();
        try
        {
            await VeltTask.WhenAll(LoadCommon(), LoadDynamic());
            if (fonts.common is { Name: var name })
                await VeltTask.WhenAll(Array.ConvertAll(materialSuffixNameList, suffix => LoadMaterial(name, suffix)));
            return fonts;
        }
        catch
        {
            fonts.Release(null);
            throw;
        }

        async VeltTask LoadCommon() => fonts.common = await Load<FontAsset>("common_sdf_static_" + script, source);
        async VeltTask LoadDynamic() => fonts.dynamic = await Load<FontAsset>("common_sdf_dynamic_" + script, source);
        async VeltTask LoadMaterial(string font, string suffix) => fonts.materials[suffix] = await Load<Material>($"materials/{font}/{font}_{suffix}", source);
    }

    /// <summary>The font's own look where there is no such material.</summary>
    public Material? MaterialOf(string? suffix) =>
        !string.IsNullOrEmpty(suffix) && materials.GetValueOrDefault(suffix) is { } material ? material : common?.Material;

    /// <param name="next">May share fonts with these, when two languages do.</param>
    public void Release(LanguageFonts? next)
    {
        if (common && common != next?.common)
            common!.Fallbacks.Clear();
        foreach (var material in materials.Values)
        {
            var held = material;
            ZResLoader.Instance.ReleaseAsset(ref held);
        }
        materials.Clear();
        ZResLoader.Instance.ReleaseAsset(ref common);
        ZResLoader.Instance.ReleaseAsset(ref dynamic);
    }

    internal static VeltTask<T?> Load<T>(string name, ZCancelSource source, bool allowFail = false) where T : VeltObject =>
        ZResLoader.Instance.LoadAssetAsync<T>(Folder + name, source.CreateToken(), allowFail: allowFail);
}
