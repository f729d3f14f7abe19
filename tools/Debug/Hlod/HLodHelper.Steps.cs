/*
 * Works out how many levels a proxy gets, either as shares of faces to keep or as falling heights
 * on the screen. CalRedcueCount and CalScreenSizeBySS settle the special kinds first and leave the
 * rest to getCommonReduceRatio and getScreenSizes. getCommonScreenSize makes heights from
 * distances instead. No list is longer than MaxLodCount, and nothing here keeps state.
 */
using static Halvor.HLOD.RMHLodConfig;

namespace Halvor.HLOD;

// How many levels there are, and how much each keeps.
public sealed partial class HLodHelper
{
    const int MostScreenSize = 1000, MostRootSteps = 1000;
    const float RootPrecision = 0.000001f;

    public static float[]? CalRedcueCount(int faceCount, RMHLODType hlodType, float firstRatio, int minCount, float nextRatio, bool isOutside)
    {
        if (hlodType == RMHLODType.Inner)
            return [1];
        var ratios = getCommonReduceRatio(faceCount, firstRatio, minCount, nextRatio);
        return hlodType == RMHLODType.Farview && isOutside ? ratios[^1..] : ratios;
    }

    /// <summary>As long as enough faces are left.</summary>
    public static float[] getCommonReduceRatio(int faceCount, float firstReduceRatio, int minFaceCount, float nextReduceRatio)
    {
        // Each ratio counts from the level before. With 20000 faces, ratios 0.3 and 0.4 and a
        // minimum of 1000, 6000 and then 2400 are left; 960 would be too few, so the result is
        // 0.3, 0.4.
        var left = (int)(faceCount * firstReduceRatio);
        if (left < minFaceCount)
            return [1];
        List<float> ratios = [firstReduceRatio];
        while (ratios.Count < MaxLodCount && (left = (int)(left * nextReduceRatio)) >= minFaceCount)
            ratios.Add(nextReduceRatio);
        return [.. ratios];
    }

    public static float[]? CalScreenSizeBySS(RMHLodProxyData proxyData, float objSize, float sceneSize, bool isOutside)
    {
        if (proxyData.hlodType == RMHLODType.Inner)
            return [0];
        if (proxyData.hlodType == RMHLODType.Farview && isOutside)
            return [GetScreenSize(FarViewDist, objSize, proxyData.DistScale)];
        return getScreenSizes(objSize, GetScreenSize(proxyData.MinHLodDist, objSize, proxyData.DistScale), sceneSize, proxyData.NextScreenScale, proxyData.DistScale);
    }

    /// <summary>Each is smaller than the one before by the same share; the last is that at the end of the scene, if they would reach beyond. Null for none.</summary>
    public static float[]? getScreenSizes(float objMaxSize, float startScreenSize, float sceneSize, float ssScale, float distScale)
    {
        // Solves start * scale^steps = minimum for the steps. From 400 with scale 0.5 that is 4,
        // and as the start counts too, there are five levels: 400, 200, 100, 50, 25.
        var steps = (int)MathF.Round((float)Math.Log(MIN_SCREEN_SIZE / startScreenSize, ssScale));
        var possible = steps <= 4 ? steps + 1 : steps;
        var (count, scale) = (Math.Min(possible, MaxLodCount), ssScale);
        var smallest = (int)MathF.Round(startScreenSize * MathF.Pow(ssScale, count - 1));
        if (GetDistByScreenSize(smallest, objMaxSize, distScale) > sceneSize)
        {
            // The smallest level would only be due beyond the scene, so the steps are made anew
            // from the height at its end. If the start is no higher than that, one level is
            // enough.
            var size = GetScreenSize(sceneSize, objMaxSize, distScale);
            if (size >= startScreenSize)
                possible = count = 1;
            else
                scale = Arb(Math.Max(size, MIN_SCREEN_SIZE) / startScreenSize, count);
        }
        // Happens when the start is well below the minimum: 10 with scale 0.5 gives -1 steps and
        // so 0 levels.
        if (possible < 1)
            return null;
        // Clamping can make neighbours equal, and Distinct drops the repeats.
        return [.. Enumerable.Range(0, count).Select(i => Math.Clamp(startScreenSize * MathF.Pow(scale, i), MIN_SCREEN_SIZE, MostScreenSize)).Distinct()];
    }

    /// <summary>In even steps of distance.</summary>
    public static float[] getCommonScreenSize(float objSize, float stepDist, float maxDist, float distScale)
    {
        var distance = GetHLodSwitchDist(objSize, RMHLodConfig.MinHLodDist, MaxHLodDist);
        if (maxDist <= distance)
            return [GetScreenSize(maxDist, objSize, distScale)];
        List<float> sizes = [];
        for (; maxDist > distance && sizes.Count < MaxLodCount; distance += stepDist)
        {
            var size = GetScreenSize(distance, objSize, distScale);
            if (size < MIN_SCREEN_SIZE)
                break;
            // GetScreenSize is capped at the full height, so several near distances can give the
            // same value; only a smaller one makes a new level.
            if (sizes.Count == 0 || size < sizes[^1])
                sizes.Add(size);
        }
        return [.. sizes];
    }

    /// <summary>The n-th root.</summary>
    public static float Arb(float a, int n)
    {
        // Newton's method for x^n = a. For a = 0.25 and n = 2 it goes 1, 0.625, 0.5125 and on
        // towards 0.5.
        var x = 1f;
        for (var i = 0; i < MostRootSteps; i++)
        {
            var next = x - (MathF.Pow(x, n) - a) / (MathF.Pow(x, n - 1) * n);
            var isNear = MathF.Abs(x - next) < RootPrecision;
            x = next;
            if (isNear)
                break;
        }
        return x;
    }
}
