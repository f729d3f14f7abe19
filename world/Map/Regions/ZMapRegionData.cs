using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What a map picture of a scene shows, for scenes that are not loaded.</summary>
public sealed class ZMapRegionData : DataAsset
{
    public string RegionName = "";
    public Vector2 ImgViewRegion, ImgOffSet, RegionSize;
    public Vector3 BottomLeftPos;

    /// <inheritdoc cref="ZSceneMapRegion.GetImgPos"/>
    public Vector2 GetImgPos(Vector3 pos, Vector2 sizeDelta) => GetImgPos(pos, sizeDelta, BottomLeftPos, RegionSize, ImgViewRegion, ImgOffSet);

    internal static Vector2 GetImgPos(Vector3 pos, Vector2 sizeDelta, Vector3 corner, Vector2 size, Vector2 view, Vector2 margin)
    {
        var share = new Vector2((pos.X - corner.X) / size.X, (pos.Z - corner.Z) / size.Y);
        return new((share.X * view.X + margin.X) * sizeDelta.X, (share.Y * view.Y + margin.Y) * sizeDelta.Y);
    }
}
