/*
 * Works out the levels of detail for a proxy: at what height on the screen each applies, where it
 * is culled and how many faces it keeps. CalReduceParams supplies one number per level, which is a
 * screen size or a share of faces depending on usingScreenSize. CreateLodInfos takes these
 * numbers, chooses a layout by hlodType and also writes MinHLodDist and ImageSize into the proxy
 * data it was given. Distances and screen heights are turned into each other by
 * GetRelativeDistance and GetHeightRelative.
 */
using DAraz;
using VeltEngine;
using static Halvor.HLOD.RMHLodConfig;

namespace Halvor.HLOD;

// From where on which level is shown.
public sealed partial class HLodHelper
{
    /// <summary>
    /// Diagonal is the root of 2, the diagonal of a square with sides of 1.
    /// </summary>
    const float Diagonal = 1.4142135f, InnerScreenHeight = 0.1f;

    /// <summary>What each level keeps: a share of faces, or a height on the screen.</summary>
    public static float[]? CalReduceParams(int curFaceCount, RMHLodProxyData proxyData, float objSize, float sceneSize) => proxyData.usingScreenSize
        ? CalScreenSizeBySS(proxyData, objSize, sceneSize, proxyData.isOutside)
        : CalRedcueCount(curFaceCount, proxyData.hlodType, proxyData.FirstReduceRatio, proxyData.MinFaceCount, proxyData.NextReduceRatio, proxyData.isOutside);

    /// <summary>Null for parameters that are none.</summary>
    public static RMLodInfo[]? CreateLodInfos(RMHLodProxyData proxyData, int totalFaceCount, float[]? reduceRatios, Bounds totalBounds, Vector2 minMaxLodDist)
    {
        if (reduceRatios == null)
            return null;
        RMLodInfo[]? levels;
        // A farview proxy inside doesn't match and is treated like the common kinds below.
        if (proxyData is { hlodType: RMHLODType.Farview, isOutside: true })
        {
            // CreateFarview reads the first ratio in this mode, so an empty array has to stop
            // here.
            if (proxyData.usingScreenSize && reduceRatios.Length == 0)
            {
                ZDebug.LogError("Fail to get reduceRatio in farview!!!!");
                return null;
            }
            levels = [CreateFarview(proxyData, totalFaceCount, reduceRatios, totalBounds)];
        }
        else if (proxyData.hlodType == RMHLODType.Inner)
        {
            // The second height stays below the first and at most at 0.1: a first height of 0.5
            // gives 0.1, one of 0.05 gives 0.045.
            var height = GetHeightRelative(InnerDistance(GetObjMaxSize(proxyData.objBounds)), proxyData.objBounds, proxyData.DistScale);
            levels = [new() { screenHeight = height }, new() { screenHeight = Math.Min(height * 0.9f, InnerScreenHeight) }];
        }
        else
            levels = proxyData.usingScreenSize ? CreateLodInfosByScreenSize(proxyData, reduceRatios, totalBounds)
                : CreateLodInfosByReduce(proxyData, totalFaceCount, reduceRatios, totalBounds);
        // This and the image size are set even if levels came back null.
        proxyData.MinHLodDist = CalHLodMinDist(proxyData, minMaxLodDist.X, minMaxLodDist.Y);
        var (volume, sizes) = (totalBounds.Size.X * totalBounds.Size.Y * totalBounds.Size.Z, proxyData.isRemesh ? HLODDefaultConfig.RemeshVolume2ImageSizes : HLODDefaultConfig.Volume2ImageSizes);
        // The first row above the volume wins, and the last row serves for all that is larger.
        // Bounds of 100 by 10 by 40 make 40,000, so 512, or 1024 when remeshed. A volume equal to
        // a row's goes to the next row.
        proxyData.ImageSize = sizes.FirstOrDefault(row => row.Volume > volume, sizes[^1]).ImageSize;
        return levels;
    }

    static RMLodInfo CreateFarview(RMHLodProxyData proxyData, int totalFaceCount, float[] reduceRatios, Bounds totalBounds)
    {
        // Culled at the distance where the object has shrunk to HLOD_MIN_SCREEN_HEIGHT.
        var level = new RMLodInfo { hasRenderer = true, cullDistance = GetRelativeDistance(HLOD_MIN_SCREEN_HEIGHT, proxyData.objBounds, proxyData.DistScale) };
        // By screen size the level takes the first ratio and the height seen from FarViewDist.
        // Otherwise the face count is a rounded-up share of the total, but no less than
        // MinFaceCount.
        if (proxyData.usingScreenSize)
            (level.reduceRatio, level.screenHeight) = (reduceRatios[0], GetHeightRelative(FarViewDist, totalBounds, proxyData.DistScale));
        else
            (level.reduceRatio, level.screenHeight, level.faceCount) =
                (proxyData.FirstReduceRatio, HLOD_MIN_SCREEN_HEIGHT, Math.Max(HLodCfg.MinFaceCount, (int)MathF.Ceiling(HLodCfg.FarviewReduceRatio * totalFaceCount)));
        return level;
    }

    /// <summary>The objects themselves, then one level for each ratio down to the smallest height, as far as anything is seen.</summary>
    public static RMLodInfo[] CreateLodInfosByReduce(RMHLodProxyData proxyData, int totalFaceCount, float[] reduceRatios, Bounds totalBounds)
    {
        var scale = proxyData.DistScale;
        // The switch lies at 1.8 times the object's size or at MinHLodDist, whichever is farther,
        // but not beyond the distance at which the height falls to HLOD_SWITCH_SCREEN_HEIGHT. Size
        // 50 and MinHLodDist 60 give 90, unless that limit is nearer.
        var nearest = Math.Min(GetRelativeDistance(HLOD_SWITCH_SCREEN_HEIGHT, totalBounds, scale), Math.Max(GetObjMaxSize(totalBounds) * 1.8f, proxyData.MinHLodDist));
        var highest = GetHeightRelative(nearest, totalBounds, scale);
        // Equal steps bring the last ratio down to HLOD_MIN_SCREEN_HEIGHT. Without ratios this
        // divides a float by zero, which doesn't throw, and the loop below never uses it.
        var step = (highest - HLOD_MIN_SCREEN_HEIGHT) / reduceRatios.Length;
        var (before, faces) = (1f, totalFaceCount);
        List<RMLodInfo> levels = [new() { screenHeight = highest }];
        // The check looks at the level added last, so the one that passes MAX_DISAPPEAR_DIST is
        // still kept and ends the list.
        for (var i = 0; i < reduceRatios.Length && levels[^1].cullDistance <= HLODDefaultConfig.MAX_DISAPPEAR_DIST; i++)
        {
            var height = highest - step * (i + 1);
            // Heights must not rise from level to level, nor exceed 1: a first height of 1.2
            // becomes 0.8.
            if (height > before)
                height = before * 0.8f;
            before = height;
            // Each share is taken from the level before, not from the total: 1001 faces at 0.5 and
            // 0.5 give 501, then 251.
            faces = (int)MathF.Ceiling((i == 0 ? proxyData.FirstReduceRatio : proxyData.NextReduceRatio) * faces);
            levels.Add(new() { reduceRatio = reduceRatios[i], screenHeight = height, cullDistance = GetRelativeDistance(height, totalBounds, scale), faceCount = faces, hasRenderer = true });
        }
        var last = levels[^1];
        // A last level under 0.05 is lifted to it: 0.2 and 0.02 become 0.2 and 0.05. If the level
        // before is under 0.05 too, that would break the falling order, so 0.04 and 0.02 become
        // 0.04 and 0.039.
        if (last.screenHeight < HLODDefaultConfig.MIN_SCREEN_HEIGHT)
        {
            last.screenHeight = levels.Count > 1 && levels[^2].screenHeight < HLODDefaultConfig.MIN_SCREEN_HEIGHT
                ? Math.Max(levels[^2].screenHeight - 0.001f, 0) : HLODDefaultConfig.MIN_SCREEN_HEIGHT;
            levels[^1] = last;
        }
        return [.. levels];
    }

    /// <summary>The objects themselves, unless the first size fills the screen, then one level for each.</summary>
    public static RMLodInfo[]? CreateLodInfosByScreenSize(RMHLodProxyData proxyData, float[]? screenSizes, Bounds totalBounds)
    {
        if (screenSizes is not { Length: > 0 })
            return null;
        List<RMLodInfo> levels = [];
        // At a height of 1 or more the first proxy level covers the whole screen, which leaves no
        // room for the objects themselves.
        if (Height(0) < 1)
            levels.Add(new() { screenHeight = Height(0), cullDistance = Distance(0) });
        // Each level is culled where the next size begins. Here reduceRatio holds a screen size,
        // not a share of faces.
        for (var i = 0; i < screenSizes.Length; i++)
            levels.Add(new() { reduceRatio = screenSizes[i], screenHeight = Height(i), cullDistance = Distance(i + 1), hasRenderer = true });
        return [.. levels];

        // The index past the end stands for the smallest height and gives the last level its cull
        // distance.
        float Height(int i) => i < screenSizes.Length ? screenSizes[i] / MaxScreenSize : HLOD_MIN_SCREEN_HEIGHT;
        float Distance(int i) => GetRelativeDistance(Height(i), totalBounds, proxyData.DistScale);
    }

    /// <summary>From where on the proxy may be shown, by its extent on the ground.</summary>
    public static float CalHLodMinDist(RMHLodProxyData proxyData, float minDist, float maxDist)
    {
        var size = Math.Max(proxyData.objBounds.Size.X, proxyData.objBounds.Size.Z);
        // The order of the cases matters: farview and inner proxies are settled before isOutside
        // is looked at.
        return proxyData.hlodType switch
        {
            RMHLODType.Farview => 0,
            RMHLODType.Inner => InnerDistance(size),
            _ when proxyData.isOutside => size * 0.5f + RMHLodConfig.MinHLodDist,
            _ => GetHLodSwitchDist(size, minDist, maxDist),
        };
    }

    /// <summary>
    /// Three times half the diagonal of a square of this size, about 2.12 times the size, so 10
    /// gives 21.2 unless MIN_SCREEN_SIZE is more.
    /// </summary>
    static float InnerDistance(float size) => Math.Max(size * 0.5f * Diagonal * 3, MIN_SCREEN_SIZE);
}
