using Orvex.Core;
using ZResource;

namespace Orvex.Utility.Quality;

// How much may be loaded at once, and how long it is kept.
public static partial class QualityGradeSetting
{
    const string HighTextureQuality = "UseHighTextureQualityForMobile", CacheSetting = "quality/object_cache_setting_android";
    const int UrgentSliceTime = 4;

    /// <summary>More memory for textures.</summary>
    public static bool UseHighTextureQualityForMobile
    {
        get => field |= Preferences.GetInt(HighTextureQuality) > 0;
        set
        {
            if (value == UseHighTextureQualityForMobile)
                return;
            field = value;
            Preferences.SetInt(HighTextureQuality, value ? 1 : 0);
            applySceneDetailGrade(curQualityData_.sceneDetailGrade);
        }
    }

    /// <summary>Megabytes for textures. Who wants fine ones gets more than is set.</summary>
    public static float MipmapStreamingBudgetSize
    {
        get => RenderQuality.MipBudgetMb;
        set
        {
            const int megabyte = 1 << 20, moreForFineTextures = 128;
            RenderQuality.MipBudgetMb = MathF.Max(value, 0) + (UseHighTextureQualityForMobile ? moreForFineTextures : 0);
            GlobalParameters.TextureMemoryBudget = (ulong)(RenderQuality.MipBudgetMb * megabyte);
        }
    }

    public static int MipmapStreamingMaxReduction { get => RenderQuality.MaxMipReduction; set => RenderQuality.MaxMipReduction = GlobalParameters.TextureMaxReductionLevel = value; }

    /// <summary>Records of the time before these numbers existed have none of them.</summary>
    public static void applyMiscParams(MiscParams m)
    {
        if (m.loadModelCountPerFrame <= 0)
            return;
        (RenderQuality.UploadBufferSize, RenderQuality.UploadTimeSliceMs) = (m.asyncUploadBuffer, m.asyncUploadSliceTime);
        QualityListeners.Tell(m);
    }

    /// <summary>While the player waits for something, frames may take longer.</summary>
    public static void switchLoadingPriority(bool on)
    {
        if (on)
            RenderQuality.UploadTimeSliceMs = Math.Max(RenderQuality.UploadTimeSliceMs, UrgentSliceTime);
        else
            applyMiscParams(curQualityData_.miscParams);
    }

    /// <summary>Three lines: for how long templates of little, middle and great use are kept.</summary>
    static async VeltTask loadObjectCacheSetting()
    {
        if (await ZResLoader.Instance.LoadAssetAsync<LoadedText>(CacheSetting, ZCancelSource.NeverCancelToken, allowFail: true) is not { } asset)
            return;
        try
        {
            var (low, medium, high) = CacheTimesOf(asset.Text);
            ResourceManager.UpdateCacheLevelTime(low, medium, high);
        }
        catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException)
        {
            ZDebug.LogError(e, "[QualityGradeSetting] load object cache setting failed");
        }
    }

    internal static (short Low, short Medium, short High) CacheTimesOf(string text)
    {
        var lines = text.Split('\n');
        return (Read(0, 10_000), Read(1, 20_000), Read(2, short.MaxValue));

        short Read(int line, short most) => (short)Math.Clamp(int.Parse(lines[line]), 100, most);
    }
}
