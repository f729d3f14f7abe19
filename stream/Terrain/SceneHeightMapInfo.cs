using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The heights of a scene as a picture, and what it covers.</summary>
public sealed class SceneHeightMapInfo : DataAsset
{
    public Texture? heightMap;
    public Vector3 minPos, heightMapSize;
}
