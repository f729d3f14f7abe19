using Orvex.Utility;
using VeltEngine;

namespace Halvor.HLOD;

public sealed partial class HLodHelper
{
    const float LeastRadius = 0.00001f;

    /// <summary>Shows for one frame from where on the proxy is used, and up to where each level is seen.</summary>
    public void showRange(int lodCount, Bounds bounds)
    {
        GizmosHelper.drawSphereImp(bounds.Center, Color.White, MinHLodDist);
        for (var i = 0; i < lodCount; i++)
        {
            var share = (i + 1f) / lodCount;
            if (GetHideDistance(i) is > LeastRadius and var radius)
                GizmosHelper.drawSphereImp(bounds.Center, i < RMHLodConfig.LODColors.Count ? RMHLodConfig.LODColors[i] : new Color(1 - share, 0, share), radius);
        }
    }
}
