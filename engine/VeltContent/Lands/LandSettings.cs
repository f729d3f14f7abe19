using System.Text.Json.Serialization;

namespace VeltContent.Lands;

/// <summary>What the build needs of a "land.json".</summary>
[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Skip)]
sealed class LandSettings
{
    /// <summary>Metres from west to east and from south to north.</summary>
    public int[] Size = [];
    public int TileSize;
    public HeightSettings Heights = new();
    public GroundSettings Ground = new();
    public PictureSettings Tint = new();
    public WaterSettings Water = new();
    /// <summary>Tops of the clouds, for lands above them.</summary>
    public float CloudLevel;

    [JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Skip)]
    public sealed class HeightSettings
    {
        public string File = "";
        public int MetresPerSample = 1;
        public float Lowest, Highest;
    }

    [JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Skip)]
    public sealed class PictureSettings
    {
        public string File = "";
    }

    public sealed class GroundSettings
    {
        public string File = "";
        public float MetresPerSample = 1;
        public LayerSettings[] Layers = [];
    }

    public sealed class LayerSettings
    {
        public string Name = "", Texture = "", Normals = "";
        public float MetresPerRepeat = 1;
        /// <summary>What it is under the feet: a row of the terrain table.</summary>
        public int Terrain;
    }

    [JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Skip)]
    public sealed class WaterSettings
    {
        public float Level;
        public float[][][] Outlines = [];
    }
}
